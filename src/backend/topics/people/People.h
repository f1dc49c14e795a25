#pragma once

#include "backend/players/Person.h"
#include "backend/topics/Services.h"

namespace Backend {

// With whom the player has played a match of friends in the last month.
std::vector<std::string> FriendsOf(const Services& services, const std::string& publicId);
// Whom he may want to play with: his friends, and who else is here. Of many, those who are nearest in the ranking.
std::vector<std::string> CompanyOf(const Services& services, const std::string& publicId);

// Players as rankings and lists of friends show them.
boost::json::object RankingRow(const Services& services, const Person& player, int32_t rank);
boost::json::array RankingRows(const Services& services, const std::vector<Person>& players, int32_t firstRank = 1);

}  // namespace Backend
