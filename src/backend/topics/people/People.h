#pragma once

#include "backend/players/Person.h"
#include "backend/topics/Services.h"

namespace Backend {

// A player as rankings and lists of friends show him.
boost::json::object RankingRow(const Services& services, const Person& player, int32_t rank);

}  // namespace Backend
