#pragma once

#include "net/transport/LinkConditions.h"
#include "platform/data/Arguments.h"

namespace App {

// Reads --delay, --jitter or --loss, which simulate a bad connection between the player and the match server. Returns
// false for any other option.
bool ReadNetworkOption(std::string_view option, Platform::Arguments& arguments, Net::LinkConditions& network);

}  // namespace App
