#include "metagame/clients/leagues/LeaguesClient.h"

#include <algorithm>

#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/events/Rankings.h"

namespace Metagame {

using boost::json::object;
using boost::json::value;
using Utils::Get;

namespace {

LeagueRankingInfo ReadRanking(const CacheCollection& caches, const object& payload) {
    LeagueRankingInfo ranking{Get<int32_t>(payload, "up"), Get<int32_t>(payload, "down"), {}};
    for (const value& row : Utils::GetWithDefault(payload, "players", boost::json::array())) {
        if (row.is_null()) continue;
        ranking.Entries.push_back(ReadLeaguePlayer(Utils::Convert<object>(row), caches.PlayerCache.PublicId()));
    }
    return ranking;
}

LeagueRankingInfo ReadOwnRanking(ClientServices& at, const object& payload) {
    Get<boost::json::array>(payload, "players");
    LeagueRankingInfo ranking = ReadRanking(*at.caches, payload);
    const auto own = std::ranges::find(ranking.Entries, true, &LeaguePlayerEntry::IsPlayer);
    if (own != ranking.Entries.end()) at.caches->LeagueCache.UpdatePlayerPosition(own->Rank);
    return ranking;
}

constexpr const char* RankingRoute = "metagame.leagueHandler.getTopnLeague";

}  // namespace

LeaguesClient::LeaguesClient(Services given)
    : BackendClient(std::move(given)),
      lifeTimeEvents(Marrowvale::Preferences::Of(services->engine), *services->account) {}

void LeaguesClient::GetTopnLeague(Success<const LeagueRankingInfo&> success, Success<> failure,
                                  std::optional<int> timeoutSeconds) {
    Ask(RankingRoute, {}, ReadOwnRanking, std::move(success), LogRankingFailure(std::move(failure)), timeoutSeconds);
}

void LeaguesClient::LoadRanking(Success<const LeagueRankingInfo&> success, Success<> failure) {
    SendOffQueue(RankingRoute, object(), ReadOwnRanking, std::move(success),
                 IgnoreConnectionLoss(LogRankingFailure(std::move(failure))), RetryAfterReconnect());
}

void LeaguesClient::ChangeLeague(
    Success<const PurchaseReward&, const LeagueRankingInfo&, const PlayerLeagueInfo&> success, Success<> failure) {
    // Send the request through the queue, so that it can be repeated if the reply is lost. The back-end recognizes the
    // repeated request by its id, and doesn't grant the reward twice.
    Send(
        "metagame.leagueHandler.changeLeague", {},
        [](ClientServices& at, const object& payload) {
            at.caches->LeagueCache.UpdateCache(Get<value>(payload, "playerLeague"));
            const auto reward = Utils::GetWithDefault(payload, "rankingReward", PackRewardInfo());
            at.caches->PlayerCache.AddReward(reward);
            // Don't store the player's rank from this ranking, because it belongs to the league that has closed. The
            // caches already contain the player's rank in the new league.
            return std::tuple(PurchaseReward{reward, {}}, ReadRanking(*at.caches, payload),
                              at.caches->LeagueCache.GetCurrentLeague());
        },
        std::move(success), IgnoreConnectionLoss(ReconnectOnTimeout(LogRankingFailure(std::move(failure)))),
        RetryAfterReconnect());
}

}  // namespace Metagame
