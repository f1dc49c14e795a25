#pragma once

#include <string>
#include <vector>

#include "core/util/OrderedMap.h"
#include "model/MetagameConfig.h"

namespace Metagame {

// A league that exists only in tournaments. Only players from certain regular leagues can enter it, and the levels of
// their cards are limited.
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

    // The lowest tours that players must have unlocked to take part in a tournament or in Bullseye.
    std::string MinTournamentTourId;
    std::string MinBullseyeTourId;

    // If there is no such league, the next two functions return a league with an empty type.
    const LeagueInfo& GetLeagueInfo(const std::string& leagueType) const;
    const LeagueInfo& GetLeagueInfoBySubleague(const std::string& playersLeagueType) const;
    // Whether players from the league `playersLeagueType` can enter the requested tournament league. They can enter the
    // tournament league that belongs to their own league, and all easier ones.
    bool CanEnrollToLeague(const std::string& requestedLeagueType, const std::string& playersLeagueType) const;
    int32_t GetCapLevel(const std::string& leagueType) const { return GetLeagueInfo(leagueType).CapLevel; }
    float GetSlowdownFactor(const std::string& leagueType) const { return GetLeagueInfo(leagueType).SlowdownFactor; }

private:
    Utils::OrderedMap<std::string, LeagueInfo> leagues;
};

}  // namespace Metagame
