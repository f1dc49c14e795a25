#include "metagame/caches/leagues/MetagamePlayerLeagueCache.h"

#include "core/util/SimpleJson.h"

namespace Metagame {

using Utils::Get;

void MetagamePlayerLeagueCache::UpdateCache(const boost::json::value& data) {
    if (!data.is_null()) {
        const auto& json = Utils::Convert<boost::json::object>(data);
        const std::string type = Get<std::string>(json, "type");
        PlayerLeagueInfo newInfo{Get<std::string>(json, "leaderboardId"), type,
                                 leaguesConfig.GetLeagueInfo(type).NameKey,
                                 Marrowvale::ToEpoch(Get<Marrowvale::DateTime>(json, "validUntil"))};
        const auto rank = Get<int32_t>(json, "rank");
        UpdatePlayerPosition(rank, rank);
        info = std::move(newInfo);
    }
    NotifyObservers();
}

bool MetagamePlayerLeagueCache::HasReachedLeague(const std::string& leagueType) const {
    if (!leaguesConfig.HasLeague(leagueType) || !leaguesConfig.HasLeague(info.Type)) return false;
    return leaguesConfig.GetLeagueInfo(info.Type).Difficulty >= leaguesConfig.GetLeagueInfo(leagueType).Difficulty;
}

void MetagamePlayerLeagueCache::UpdatePlayerPosition(int32_t currentPosition, int32_t previousPosition) {
    playerPreviousPosition = previousPosition;
    playerCurrentPosition = currentPosition;
}

}  // namespace Metagame
