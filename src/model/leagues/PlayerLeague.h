#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Metagame {

// The league that a player is in.
struct PlayerLeagueInfo {
    std::string LeagueId;
    std::string Type;
    std::string NameKey;
    int64_t ValidUntilUnixTimeSeconds = 0;
};

// One row of a league's ranking, or of a tour's.
struct LeaguePlayerEntry {
    std::string PublicId;
    std::string Name;
    int32_t Rank = 0;
    int32_t Earnings = 0;   // points
    bool IsPlayer = false;  // who plays here
    std::string ProviderUserPicUrl;
    std::string RegionFlag;
};

struct LeagueRankingInfo {
    int32_t Promotion = 0;  // so many from the top go up
    int32_t Demotion = 0;   // and so many from the bottom down
    std::vector<LeaguePlayerEntry> Entries;
};

}  // namespace Metagame
