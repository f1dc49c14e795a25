#pragma once

#include <boost/json/fwd.hpp>

#include "core/time/DateTime.h"

namespace Metagame {

// Replaces the relative dates in a configuration, so that its events are never in the past. "@monday+4d" becomes
// "2026-12-25T00:00:00Z" in the week of that day. "@today", "@month" and "@nextMonth" work in the same way, and "-2h"
// subtracts hours. A name in front gets only the day: "cup@monday" becomes "cup-2026-12-21". Dates may also be written
// in any usual format, such as "2026-12-25 10:00", and are in UTC.
boost::json::value WithDates(const boost::json::value& json, Marrowvale::DateTime now);

}  // namespace Metagame
