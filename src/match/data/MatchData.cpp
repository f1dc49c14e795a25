#include "match/data/MatchData.h"

#include <chrono>

#include "match/data/Consumable.h"
#include "model/cards/ItemConfigCollection.h"

namespace Metagame {

namespace {

// Copies everything except the players, whose profiles have different types on client and server.
template <class Target, class Source>
Target WithSettingsOf(const Source& matchmaking, int32_t seed, int32_t delay, std::string region, Forfeit forfeit) {
    Target match;
    match.Seed = seed;
    match.Delay = delay;
    match.MatchId = matchmaking.MatchId;
    match.Region = std::move(region);
    match.TimeScale = matchmaking.TimeScale;
    match.TourId = matchmaking.TourId;
    match.PointsToWinGame = matchmaking.Points;
    match.ForfeitAllowed = forfeit == Forfeit::Allowed;
    match.ServeType = matchmaking.ServeType;
    match.RematchCount = matchmaking.RematchCount;
    return match;
}

}  // namespace

void MatchData::UpdateMatchdata(const std::map<int16_t, std::string>& itemIds,
                                const std::map<int16_t, std::string>& packIds,
                                const ItemConfigCollection& itemConfigs) {
    for (const auto& [id, itemId] : itemIds) {
        Gameplay::PlayerProfile* player = FindProfile(id);
        if (!player || (*player)->IsBot()) continue;
        // If the game's configuration isn't up to date, it might not contain the opponent's string.
        const std::string known = itemConfigs.HasItem(itemId) ? itemId : "";
        *player = WithConsumable(*player, known, packIds.at(id), itemConfigs);
    }
}

std::map<std::string, std::string> ServerMatchData::MetagameIdsByAccessToken() const {
    return {{P1->AccessToken, P1->PlayerId}, {P2->AccessToken, P2->PlayerId}};
}

std::map<std::string, std::string> ServerMatchData::AccessTokensByMetagameId() const {
    return {{P1->PlayerId, P1->AccessToken}, {P2->PlayerId, P2->AccessToken}};
}

MatchData ServerMatchData::MatchData() const {
    return {{Seed, Delay, MatchId, Region, TimeScale, TourId, P1, P2, PointsToWinGame, ForfeitAllowed, ServeType,
             RematchCount, false}};
}

GameIdsByPlayer NumberPlayers(const ServerMatchmakingData& matchmaking) {
    return {{matchmaking.P1->PlayerId, 1}, {matchmaking.P2->PlayerId, 2}};
}

int32_t SeedFromClock() {
    return static_cast<int32_t>(std::chrono::system_clock::now().time_since_epoch().count() / 100);
}

ServerMatchData CreateServerMatchData(const ServerMatchmakingData& matchmaking, const GameIdsByPlayer& gameIds,
                                      int32_t seed, int32_t delay, std::string region, Forfeit forfeit) {
    auto match = WithSettingsOf<ServerMatchData>(matchmaking, seed, delay, std::move(region), forfeit);
    match.P1 = {gameIds.at(matchmaking.P1->PlayerId), matchmaking.P1};
    match.P2 = {gameIds.at(matchmaking.P2->PlayerId), matchmaking.P2};
    return match;
}

MatchData CreateMatchData(const MatchmakingData& matchmaking, const GameIdsByPlayer& gameIds, int32_t seed,
                          int32_t delay, Forfeit forfeit) {
    auto match = WithSettingsOf<MatchData>(matchmaking, seed, delay, matchmaking.Region, forfeit);
    match.P1 = {gameIds.at(matchmaking.P1->PlayerId), matchmaking.P1};
    match.P2 = {gameIds.at(matchmaking.P2->PlayerId), matchmaking.P2};
    return match;
}

}  // namespace Metagame
