#pragma once

#include <vector>

#include "core/time/DateTime.h"
#include "core/util/OrderedMap.h"
#include "model/MetagameConfig.h"

namespace Metagame {

// What the ranks from one to another get when a league closes.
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

// One kind of league.
struct LeagueInfoHolder {
    int32_t FullLeagueSize = 0;
    int32_t Difficulty = 0;  // orders the leagues
    float RewardMultiplier = 1.0f;
    std::string Type;
    std::string NameKey;
    std::vector<LeagueRewardInfo> RewardInfos;

    int32_t RewardBonusPercentage() const;  // 25 for a multiplier of 1.25
    // Nothing for a rank that gets none.
    const LeagueRewardInfo* GetPositionsReward(int32_t position) const;
};

// The leagues that players compete in for a while. Which one a player is in, only the back-end knows.
class LeaguesConfig : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;
    // See ConfigCollection.
    void Remember(const LeaguesConfig& former);

    Marrowvale::TimeSpan Duration() const { return duration; }
    const std::vector<LeagueInfoHolder>& LeaguesInfo() const { return leagues; }  // from the easiest on
    // Also of a league that has left the game. Throws a DataError for a type that is none.
    const LeagueInfoHolder& GetLeagueInfo(const std::string& type) const;
    bool HasLeague(const std::string& type) const { return Find(type) != nullptr; }

private:
    const LeagueInfoHolder* Find(const std::string& type) const;

    Marrowvale::TimeSpan duration{};
    std::vector<LeagueInfoHolder> leagues, remembered;
};

}  // namespace Metagame
