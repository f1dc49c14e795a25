#pragma once

#include <optional>
#include <string>

#include "net/transport/LinkConditions.h"
#include "platform/data/Arguments.h"

namespace App {

// The command-line options for a match or replay that the program describes as text.
struct PlaySettings {
    bool isBotAgainstBot = false;
    std::optional<int32_t> seed;
    Net::LinkConditions network;  // simulated network between the phone and the match server
    double speed = 1.0;           // 1 for real time, 2 for twice as fast
    std::string replay;           // replay to show, or empty to play a new match

    // Throws a DataError if an option is unknown or has an invalid value.
    static PlaySettings FromArguments(Platform::Arguments arguments);
};

}  // namespace App
