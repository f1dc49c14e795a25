#pragma once

#include <cstdint>
#include <optional>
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

// One row in the ranking of a league or tour.
struct LeaguePlayerEntry {
    std::string PublicId;
    std::string Name;
    int32_t Rank = 0;
    int32_t Earnings = 0;   // points
    bool IsPlayer = false;  // whether this row shows the local player
    std::string ProviderUserPicUrl;
    std::string RegionFlag;
    std::optional<int32_t> Gems;  // the reward for this rank; empty from older back-ends
};

struct LeagueRankingInfo {
    int32_t Promotion = 0;  // number of players at the top who are promoted
    int32_t Demotion = 0;   // number of players at the bottom who are demoted
    std::vector<LeaguePlayerEntry> Entries;
};

}  // namespace Metagame
