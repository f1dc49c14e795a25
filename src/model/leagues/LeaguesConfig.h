#pragma once

#include <vector>

#include "core/time/DateTime.h"
#include "core/util/OrderedMap.h"
#include "model/MetagameConfig.h"

namespace Metagame {

// When a league closes, players whose rank is from Start to End get this reward.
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
    int32_t Difficulty = 0;  // leagues are sorted by difficulty
    float RewardMultiplier = 1.0f;
    std::string Type;
    std::string NameKey;
    std::vector<LeagueRewardInfo> RewardInfos;

    int32_t RewardBonusPercentage() const;  // such as 25 for a multiplier of 1.25
    // Returns the reward for this rank, or null if there is none.
    const LeagueRewardInfo* GetPositionsReward(int32_t position) const;
};

// The configuration of all leagues in which players compete. It doesn't contain who is in which league, because only
// the back-end knows that.
class LeaguesConfig : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;
    // Remembers the leagues of an older configuration that are missing in this one, so that GetLeagueInfo can still
    // find them.
    void Remember(const LeaguesConfig& former);

    Marrowvale::TimeSpan Duration() const { return duration; }
    const std::vector<LeagueInfoHolder>& LeaguesInfo() const { return leagues; }  // starting with the easiest
    // Returns the league with this type, even if it's no longer in the game. Throws an UnknownEntry if the type is
    // unknown.
    const LeagueInfoHolder& GetLeagueInfo(const std::string& type) const;
    bool HasLeague(const std::string& type) const { return Find(type) != nullptr; }

private:
    const LeagueInfoHolder* Find(const std::string& type) const;

    Marrowvale::TimeSpan duration{};
    std::vector<LeagueInfoHolder> leagues, remembered;
};

}  // namespace Metagame
