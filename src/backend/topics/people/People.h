#pragma once

#include "backend/players/Person.h"
#include "backend/topics/Services.h"

namespace Backend {

// Players as rankings and lists of friends show them.
boost::json::array RankingRows(const Services& services, const std::vector<Person>& players, int32_t firstRank = 1);

}  // namespace Backend
