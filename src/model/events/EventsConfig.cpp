#include "model/events/EventsConfig.h"

#include <algorithm>

#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;

namespace {

const LeagueInfo NoLeague{.LeagueType = {}, .CapLevel = 0, .Difficulty = 0, .SlowdownFactor = 0.0f, .SubLeagues = {}};

}  // namespace

bool LeagueInfo::Contains(const std::string& leagueType) const {
    return std::ranges::find(SubLeagues, leagueType) != SubLeagues.end();
}

void EventsConfig::UpdateConfig(const object& data) {
    const object* content = ReadHashAndContent(data);
    if (!content) return;
    MinBullseyeTourId = Get<std::string>(Get<object>(*content, "bullseye"), "minTourId");
    MinTournamentTourId = Get<std::string>(Get<object>(*content, "tournaments"), "minTourId");
    Get<boost::json::value>(*content, "leagues");
    leagues = Utils::GetWithDefault(*content, "leagues", decltype(leagues)());
}

const LeagueInfo& EventsConfig::GetLeagueInfo(const std::string& leagueType) const {
    const LeagueInfo* known = leagues.Find(leagueType);
    return known ? *known : NoLeague;
}

const LeagueInfo& EventsConfig::GetLeagueInfoBySubleague(const std::string& playersLeagueType) const {
    const auto found =
        std::ranges::find_if(leagues, [&](const auto& league) { return league.second.Contains(playersLeagueType); });
    return found == leagues.end() ? NoLeague : found->second;
}

bool EventsConfig::CanEnrollToLeague(const std::string& requestedLeagueType,
                                     const std::string& playersLeagueType) const {
    return GetLeagueInfo(requestedLeagueType).Difficulty <= GetLeagueInfoBySubleague(playersLeagueType).Difficulty;
}

}  // namespace Metagame
