#pragma once

#include <string>
#include <vector>

#include "core/util/OrderedMap.h"
#include "model/MetagameConfig.h"

namespace Metagame {

// A league of tournaments: which of the players' leagues it is for, and how their cards are levelled out.
struct LeagueInfo {
    std::string LeagueType;
    int32_t CapLevel = 1;  // that cards show at most
    int32_t Difficulty = 0;
    float SlowdownFactor = 1.0f;  // of its matches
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

// Who may enter which events.
class EventsConfig : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;

    // The lowest tours whose players may enter.
    std::string MinTournamentTourId;
    std::string MinBullseyeTourId;

    // A league without a type, and with zeros, when there is none.
    const LeagueInfo& GetLeagueInfo(const std::string& leagueType) const;
    const LeagueInfo& GetLeagueInfoBySubleague(const std::string& playersLeagueType) const;
    // Whether a tournament league is no harder than the one that the player belongs to.
    bool CanEnrollToLeague(const std::string& requestedLeagueType, const std::string& playersLeagueType) const;
    int32_t GetCapLevel(const std::string& leagueType) const { return GetLeagueInfo(leagueType).CapLevel; }
    float GetSlowdownFactor(const std::string& leagueType) const { return GetLeagueInfo(leagueType).SlowdownFactor; }

private:
    Utils::OrderedMap<std::string, LeagueInfo> leagues;
};

}  // namespace Metagame
