#pragma once

#include <string>
#include <vector>

#include "core/util/OrderedMap.h"
#include "model/MetagameConfig.h"

namespace Metagame {

// A league of a tournament. It is for players from certain leagues, and limits the levels of their cards.
struct LeagueInfo {
    std::string LeagueType;
    int32_t CapLevel = 1;  // highest level that a card may show
    int32_t Difficulty = 0;
    float SlowdownFactor = 1.0f;  // for the speed of its matches
    std::vector<std::string> SubLeagues;

    bool Contains(const std::string& leagueType) const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("type", self.LeagueType);
        visit("capLevel", self.CapLevel);
        visit("difficulty", self.Difficulty);
        visit("slowdownFactor", self.SlowdownFactor);
        visit("subLeagues", self.SubLeagues);
    }
};

// The conditions for entering events.
class EventsConfig : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;

    // The lowest tours that players must have unlocked to enter.
    std::string MinTournamentTourId;
    std::string MinBullseyeTourId;

    // Returns a league with an empty type and zeros if there is none.
    const LeagueInfo& GetLeagueInfo(const std::string& leagueType) const;
    const LeagueInfo& GetLeagueInfoBySubleague(const std::string& playersLeagueType) const;
    // Returns true if the requested tournament league isn't harder than the one for the player's own league.
    bool CanEnrollToLeague(const std::string& requestedLeagueType, const std::string& playersLeagueType) const;
    int32_t GetCapLevel(const std::string& leagueType) const { return GetLeagueInfo(leagueType).CapLevel; }
    float GetSlowdownFactor(const std::string& leagueType) const { return GetLeagueInfo(leagueType).SlowdownFactor; }

private:
    Utils::OrderedMap<std::string, LeagueInfo> leagues;
};

}  // namespace Metagame
