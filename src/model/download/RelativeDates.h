#pragma once

#include <boost/json/fwd.hpp>

#include "core/time/DateTime.h"

namespace Metagame {

// Replaces the relative dates in a configuration, so that its events are never in the past. Dates are in UTC.
//
// For example, "@monday+4d" becomes the Friday of the current week, such as "2026-12-25T00:00:00Z". "@today", "@month"
// and "@nextMonth" work in the same way, and "-2h" subtracts two hours. After a name, only the day is inserted:
// "cup@monday" becomes "cup-2026-12-21". Absolute dates in any usual format, such as "2026-12-25 10:00", are allowed,
// too.
boost::json::value ResolveRelativeDates(const boost::json::value& json, Marrowvale::DateTime now);

}  // namespace Metagame
