#pragma once

#include "net/transport/LinkConditions.h"
#include "platform/data/Arguments.h"

namespace App {

// How the player reaches the match server. False for an option about something else.
bool ReadNetworkOption(std::string_view option, Platform::Arguments& arguments, Net::LinkConditions& network);

}  // namespace App
