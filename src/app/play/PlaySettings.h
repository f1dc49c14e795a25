#pragma once

#include <optional>
#include <string>

#include "net/transport/LinkConditions.h"
#include "platform/data/Arguments.h"

namespace App {

// How a match on this machine is played.
struct PlaySettings {
    bool isBotAgainstBot = false;
    std::optional<int32_t> seed;
    Net::LinkConditions network;  // between the phone and the match server
    double speed = 1.0;           // times real time
    std::string replay;           // to be shown in place of a new match

    // Throws a DataError for what it does not know, and for values that make no sense.
    static PlaySettings FromArguments(Platform::Arguments arguments);
};

}  // namespace App
