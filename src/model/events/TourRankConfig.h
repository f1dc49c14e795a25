#pragma once

#include "model/MetagameConfig.h"
#include "model/events/RankRewards.h"

namespace Metagame {

// The ranking of all players in a tour, with the rewards for each rank.
struct TourRankInfo : RankRewards {
    std::string Type;  // the ID of the tour
    int32_t FullRankSize = 0;

    static TourRankInfo FromJson(const boost::json::object& json);
};

class TourRankConfig : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;

    const std::vector<TourRankInfo>& TourRanksInfo() const { return tourRanks; }
    // Returns null if the tour has no ranking.
    const TourRankInfo* GetTourRankInfoByTourId(const std::string& tourId) const;

private:
    std::vector<TourRankInfo> tourRanks;
};

// The tour ranking in which the player is competing.
struct PlayerTourRankInfo {
    std::string LeaderboardId;
    std::string Type;
    int64_t ValidUntilSeconds = 0;  // in Unix seconds
};

}  // namespace Metagame
