#pragma once

#include <optional>
#include <string>

#include "net/transport/LinkConditions.h"
#include "platform/data/Arguments.h"

namespace App {

// The options for a match that is described as text.
struct PlaySettings {
    bool isBotAgainstBot = false;
    std::optional<int32_t> seed;
    Net::LinkConditions network;  // simulated, between the phone and the match server
    double speed = 1.0;           // 1 is real time
    std::string replay;           // the replay to show instead of playing a new match

    // Throws a DataError if an option is unknown or has an invalid value.
    static PlaySettings FromArguments(Platform::Arguments arguments);
};

}  // namespace App
