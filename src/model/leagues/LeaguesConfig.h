#pragma once

#include <vector>

#include "core/time/DateTime.h"
#include "core/util/OrderedMap.h"
#include "model/MetagameConfig.h"

namespace Metagame {

// The reward for a range of ranks when a league closes.
struct LeagueRewardInfo {
    int32_t Start = 0;
    int32_t End = 0;
    int32_t HardCurrency = 0;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("start", self.Start);
        visit("end", self.End);
        visit("hardCurrency", self.HardCurrency);
    }
};

// A league, such as the one with the type "rookie1".
struct LeagueInfoHolder {
    int32_t FullLeagueSize = 0;
    int32_t Difficulty = 0;  // leagues are sorted by this
    float RewardMultiplier = 1.0f;
    std::string Type;
    std::string NameKey;
    std::vector<LeagueRewardInfo> RewardInfos;

    int32_t RewardBonusPercentage() const;  // 25 for a multiplier of 1.25
    // Returns null if this rank gets no reward.
    const LeagueRewardInfo* GetPositionsReward(int32_t position) const;
};

// The leagues in which players compete for a while. Only the back-end knows which league a player is in.
class LeaguesConfig : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;
    // Keeps the older configuration's leagues that are missing here, so that they can still be found by type.
    void Remember(const LeaguesConfig& former);

    Marrowvale::TimeSpan Duration() const { return duration; }
    const std::vector<LeagueInfoHolder>& LeaguesInfo() const { return leagues; }  // easiest first
    // Also finds leagues that are no longer in the game. Throws an UnknownEntry if there is no such type.
    const LeagueInfoHolder& GetLeagueInfo(const std::string& type) const;
    bool HasLeague(const std::string& type) const { return Find(type) != nullptr; }

private:
    const LeagueInfoHolder* Find(const std::string& type) const;

    Marrowvale::TimeSpan duration{};
    std::vector<LeagueInfoHolder> leagues, remembered;
};

}  // namespace Metagame
