#pragma once

#include <string>

#include "core/time/DateTime.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

// Returns how long ago `when` was, such as "2h 5m ago". Treats a time in the future as now, because the back-end's
// clock might be ahead.
std::string TimeAgo(const UIViewControllerFactory& screens, DateTime when);

}  // namespace Marrowvale
