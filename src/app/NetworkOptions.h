#pragma once

#include "net/transport/LinkConditions.h"
#include "platform/data/Arguments.h"

namespace App {

// If `option` simulates a bad network between the player and the match server (--delay, --jitter or --loss), reads its
// value into `network`. Returns false for any other option.
bool ReadNetworkOption(std::string_view option, Platform::Arguments& arguments, Net::LinkConditions& network);

}  // namespace App
