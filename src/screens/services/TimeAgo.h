#pragma once

#include <string>

#include "core/time/DateTime.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

// Returns how long ago this was, such as "2h 5m ago". A time in the future counts as now, because the server's clock
// may be ahead.
std::string TimeAgo(const UIViewControllerFactory& screens, DateTime when);

}  // namespace Marrowvale
