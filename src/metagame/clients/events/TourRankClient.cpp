#include "metagame/clients/events/TourRankClient.h"

#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/events/Rankings.h"
#include "metagame/clients/shop/Rewards.h"

namespace Metagame {

using boost::json::array;
using boost::json::object;
using boost::json::value;
using Utils::Get;

void TourRankClient::GetTourRank(
    const std::string& tourId,
    Success<const std::vector<LeaguePlayerEntry>&, const std::optional<LeaguePlayerEntry>&> success,
    Success<> failure) {
    Ask(
        "metagame.tourRankHandler.getTopnTourRank", {{"tour_id", tourId}},
        [](ClientServices& at, const object& payload) {
            const std::string& own = at.caches->PlayerCache.PublicId();
            std::vector<LeaguePlayerEntry> rows;
            for (const value& row : Get<array>(payload, "players")) {
                rows.push_back(ReadLeaguePlayer(Utils::Convert<object>(row), own));
            }
            const object* ownRow = Utils::FindObject(payload, "playerRank");
            return std::tuple(std::move(rows), ownRow ? std::optional(ReadLeaguePlayer(*ownRow, own)) : std::nullopt);
        },
        std::move(success), WithoutReason(std::move(failure)));
}

void TourRankClient::TourRankChange(
    Success<const std::vector<PlayerTourRankSettlementInfo>&, const std::optional<MetagamePrize>&> success,
    Success<> failure) {
    Ask(
        "metagame.tourRankHandler.changeTourRank", {},
        [](ClientServices& at, const object& payload) {
            std::vector<PlayerTourRankSettlementInfo> settled;
            for (const value& row : Get<array>(payload, "playerOwnTourRanks")) {
                settled.push_back(Utils::GetRecord<PlayerTourRankSettlementInfo>(Utils::Convert<object>(row)));
            }
            std::optional<MetagamePrize> prize;
            if (Utils::FindObject(payload, "reward")) prize = MetagamePrize::FromJson(payload);
            at.caches->PlayerTourRankCache.RefreshData(Utils::GetWithDefault(payload, "playerTourRank", value()));
            if (prize) CollectMetagamePrize(*at.caches, *prize);
            return std::tuple(std::move(settled), std::move(prize));
        },
        std::move(success), ReconnectOnTimeout(LogRankingFailure(std::move(failure))));
}

}  // namespace Metagame
