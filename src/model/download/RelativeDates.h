#pragma once

#include <boost/json/fwd.hpp>

#include "core/time/DateTime.h"

namespace Metagame {

// Puts dates into a configuration that tells them relative to the day on which it is read, so that its events
// never lie in the past. "@monday+4d" becomes "2026-12-25T00:00:00Z" in the week of that day; "@today",
// "@month" and "@nextMonth" are the other beginnings, and hours are counted as in "-2h". A name in front, as
// in "cup@monday", gets the day: "cup-2026-12-21". Other dates may be written in any usual way, as "2026-12-25
// 10:00", which is UTC.
boost::json::value WithDates(const boost::json::value& json, Marrowvale::DateTime now);

}  // namespace Metagame
