#pragma once

#include "net/transport/LinkConditions.h"
#include "platform/data/Arguments.h"

namespace App {

// If `option` is --delay, --jitter or --loss, reads its value into `network`, which simulates a bad connection between
// the player and the match server. Returns false for any other option.
bool ReadNetworkOption(std::string_view option, Platform::Arguments& arguments, Net::LinkConditions& network);

}  // namespace App
