#pragma once

#include "backend/players/Person.h"
#include "backend/topics/Services.h"

namespace Backend {

// Returns the players with whom the player has played a friendly match in the last 30 days.
std::vector<std::string> FriendsOf(const Services& services, const std::string& publicId);
// Returns players with whom the player might want to play: at most 25 friends, first those who are online, and then at
// most 50 online players with similar trophies.
std::vector<std::string> CompanyOf(const Services& services, const std::string& publicId);

// The next two functions convert players to JSON. Clients expect this format in rankings and in lists of friends.
boost::json::object RankingRow(const Services& services, const Person& player, int32_t rank);
boost::json::array RankingRows(const Services& services, const std::vector<Person>& players, int32_t firstRank = 1);

}  // namespace Backend
