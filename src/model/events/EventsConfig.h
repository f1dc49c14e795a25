#pragma once

#include <string>
#include <vector>

#include "core/util/OrderedMap.h"
#include "model/MetagameConfig.h"

namespace Metagame {

// A league of a tournament. It's open to players from certain leagues of the normal game, and limits the levels of
// their cards.
struct LeagueInfo {
    std::string LeagueType;
    int32_t CapLevel = 1;  // the highest level that cards can have
    int32_t Difficulty = 0;
    float SlowdownFactor = 1.0f;  // how much matches in this league are slowed down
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

// The conditions for taking part in events.
class EventsConfig : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;

    // To take part, players must have unlocked at least these tours.
    std::string MinTournamentTourId;
    std::string MinBullseyeTourId;

    // If there is no such league, the next two functions return a league with an empty type.
    const LeagueInfo& GetLeagueInfo(const std::string& leagueType) const;
    const LeagueInfo& GetLeagueInfoBySubleague(const std::string& playersLeagueType) const;
    // Returns true if a player can enter the requested tournament league. This league must not be harder than the one
    // that matches the player's league in the normal game.
    bool CanEnrollToLeague(const std::string& requestedLeagueType, const std::string& playersLeagueType) const;
    int32_t GetCapLevel(const std::string& leagueType) const { return GetLeagueInfo(leagueType).CapLevel; }
    float GetSlowdownFactor(const std::string& leagueType) const { return GetLeagueInfo(leagueType).SlowdownFactor; }

private:
    Utils::OrderedMap<std::string, LeagueInfo> leagues;
};

}  // namespace Metagame
