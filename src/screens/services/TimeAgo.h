#pragma once

#include <string>

#include "core/time/DateTime.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

// How long ago something was: "2h 5m ago". What only the server's clock has seen yet was just now.
std::string TimeAgo(const UIViewControllerFactory& screens, DateTime when);

}  // namespace Marrowvale
