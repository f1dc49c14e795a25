#include "server/session/MatchEndReport.h"

#include <algorithm>

#include "match/data/Consumable.h"

namespace Server {

namespace {

template <class Map>
typename Map::mapped_type ValueOr(const Map& map, const typename Map::key_type& key) {
    const auto found = map.find(key);
    return found == map.end() ? typename Map::mapped_type() : found->second;
}

MatchEndReport::Side MakeSide(const Gameplay::PlayerServerProfile& player, const MatchOutcome& outcome,
                              const Metagame::ItemConfigCollection& items) {
    const std::string itemId = ValueOr(outcome.itemIds, player.Id);
    const std::string packId = ValueOr(outcome.packIds, player.Id);
    return {Metagame::WithConsumable(player, itemId, packId, items), ValueOr(outcome.scores, player->Team),
            ValueOr(outcome.stats, player.Id)};
}

}  // namespace

MatchEndReport MakeMatchEndReport(const Metagame::ServerMatchData& match, const MatchOutcome& outcome,
                                  const Metagame::ItemConfigCollection& items) {
    MatchEndReport::Side first = MakeSide(match.P1, outcome, items);
    MatchEndReport::Side second = MakeSide(match.P2, outcome, items);
    const auto forfeited = [&](const MatchEndReport::Side& side) {
        return std::ranges::find(outcome.forfeiterIds, side.Player.Id) != outcome.forfeiterIds.end();
    };
    const bool secondLost =
        outcome.forfeiterIds.empty() ? second.Points < first.Points : forfeited(second) && !forfeited(first);
    if (!secondLost) std::swap(first, second);

    MatchEndReport report{match.MatchId, std::move(first), std::move(second), {}, {}, match.RematchCount + 1};
    const auto publicIds = match.MetagameIds();
    for (const int32_t id : outcome.forfeiterIds) {
        if (const auto known = publicIds.find(static_cast<int16_t>(id)); known != publicIds.end()) {
            report.ForfeiterIds.push_back(known->second);
        }
    }
    return report;
}

}  // namespace Server
