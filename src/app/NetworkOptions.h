#pragma once

#include "net/transport/LinkConditions.h"
#include "platform/data/Arguments.h"

namespace App {

// How the player reaches the match server. False for an option about something else.
inline constexpr const char* NetworkHelp =
    "  --delay MS     how long messages of the player are under way, in each direction\n"
    "  --jitter MS    and up to how much longer\n"
    "  --loss PERCENT how many of them are lost\n";
bool ReadNetworkOption(std::string_view option, Platform::Arguments& arguments, Net::LinkConditions& network);

}  // namespace App
