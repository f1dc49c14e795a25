#pragma once

#include "net/transport/LinkConditions.h"
#include "platform/data/Arguments.h"

namespace App {

// Reads an option that simulates a bad network between the player and the match server: --delay, --jitter or --loss.
// Returns false if it is another option.
bool ReadNetworkOption(std::string_view option, Platform::Arguments& arguments, Net::LinkConditions& network);

}  // namespace App
