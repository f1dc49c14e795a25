#include "metagame/caches/matches/BattleLogCache.h"

#include <algorithm>

#include "core/util/SimpleJson.h"
#include "metagame/connection/Player.h"

namespace Metagame {

using boost::json::array;
using boost::json::object;
using Utils::Get;
using Utils::GetWithDefault;

void BattleLogCache::UpdateCache(const boost::json::value& data) {
    lastUpdate = services.Clock.Now();
    history = Utils::GetObjects(Utils::Convert<object>(data), "matchHistory",
                                [&](const object& match) { return ReadEntry(match); });
}

BattleLogPlayer BattleLogCache::ReadPlayer(const object& match, const char* team) const {
    const array& members = Get<array>(match, team);
    if (members.empty()) throw Platform::DataError(std::string(team) + ": the team is empty");
    const object& json = Utils::Convert<object>(members.back());
    const object reward = GetWithDefault(json, "reward", object());
    BattleLogPlayer side{.id = Get<std::string>(json, "publicId"),
                         .tourNumber = tours.GetTourById(Get<std::string>(json, "tourId")).TourNumber,
                         .name = Get<std::string>(json, "name"),
                         .trophies = GetWithDefault(json, "trophies", 0),
                         .deck = {},
                         .coinsReward = GetWithDefault(reward, "softCurrency", 0),
                         .trophiesReward = GetWithDefault(reward, "trophies", 0),
                         .avatarName = GetWithDefault(json, "avatarName", ""),
                         .regionFlag = GetWithDefault(json, "regionFlag", ""),
                         .equipSkin = GetWithDefault(json, "equipSkin", "")};
    for (const auto& item : Get<array>(json, "items")) {
        side.deck.push_back(Utils::GetRecord<BattleLogItem>(Utils::Convert<object>(item)));
    }
    return side;
}

BattleLogEntry BattleLogCache::ReadEntry(const object& match) const {
    const BattleLogPlayer winner = ReadPlayer(match, "winnerTeam"), loser = ReadPlayer(match, "loserTeam");
    const auto winnerPoints = Get<int32_t>(match, "winnerPoints"), loserPoints = Get<int32_t>(match, "loserPoints");
    Get<boost::json::value>(match, "forfeiters");
    const auto forfeiters = GetWithDefault(match, "forfeiters", std::vector<std::string>());
    const bool isForfeit = std::ranges::any_of(
        forfeiters, [&](const std::string& publicId) { return publicId == winner.id || publicId == loser.id; });
    const bool victory = winner.id == player.PublicId();
    const object metadata = GetWithDefault(match, "tournamentMetadata", object());
    return {.matchReplayUrl = Get<std::string>(match, "replayUrl"),
            .victory = victory,
            .player = victory ? winner : loser,
            .playerTeamScore = victory ? winnerPoints : loserPoints,
            .opponent = victory ? loser : winner,
            .opponentTeamScore = victory ? loserPoints : winnerPoints,
            .createdAt = Get<std::string>(match, "createdAt"),
            .gameplayVersion = GetWithDefault(match, "gameplayVersion", services.ApplicationVersion),
            .isValidReplay = Get<bool>(match, "validReplay"),
            .isForfeit = isForfeit,
            .tournamentId = Get<std::string>(match, "tournamentId"),
            .tournamentCustomization = GetWithDefault(metadata, "customization", AssetInfo())};
}

}  // namespace Metagame
