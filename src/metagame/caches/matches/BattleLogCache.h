#pragma once

#include "core/config/Defines.h"
#include "metagame/caches/CacheServices.h"
#include "metagame/caches/MetagameCache.h"
#include "model/MetagamePrize.h"
#include "model/matches/TourConfig.h"
#include "platform/data/Fields.h"

namespace Metagame {

class Player;

// A card that a player used in a past match.
struct BattleLogItem {
    std::string id;
    int32_t level = 0;

    int32_t DisplayLevel() const { return level + 1; }

    FIELDS(id, level)
};

// One of the players in a past match.
struct BattleLogPlayer {
    std::string id;  // the player's public id
    int32_t tourNumber = 0;
    std::string name;
    int32_t trophies = 0;
    std::vector<BattleLogItem> deck;
    int32_t coinsReward = 0;
    int32_t trophiesReward = 0;
    std::string avatarName;
    std::string regionFlag;
    std::string equipSkin;
};

// A past match, seen from this player's side.
struct BattleLogEntry {
    std::string matchReplayUrl;
    bool victory = false;
    BattleLogPlayer player;
    int32_t playerTeamScore = 0;
    BattleLogPlayer opponent;
    int32_t opponentTeamScore = 0;
    std::string createdAt;
    std::string gameplayVersion;
    bool isValidReplay = false;
    bool isForfeit = false;
    std::string tournamentId;
    AssetInfo tournamentCustomization;

    bool IsTournament() const { return !tournamentId.empty() && tournamentId != Marrowvale::Defines::EMPTY_UUID; }
};

class IBattleLogCacheReadonly : public ICacheDelegate<IBattleLogCacheReadonly> {
public:
    virtual const std::vector<BattleLogEntry>& GetHistory() const = 0;
};

// The player's latest matches. Updating this cache doesn't notify observers.
class BattleLogCache : public MetagameCache<IBattleLogCacheReadonly> {
public:
    // `player` and `tours` must outlive the cache.
    BattleLogCache(const Player& player, const TourConfig& tours, CacheServices services)
        : player(player), tours(tours), services(std::move(services)) {}

    void UpdateCache(const boost::json::value& data) override;
    const std::vector<BattleLogEntry>& GetHistory() const override { return history; }
    // Whether the match history is older than 30 seconds and should be requested again.
    bool Expired() const { return !lastUpdate || services.Clock.Now() - *lastUpdate > 30; }

private:
    BattleLogPlayer ReadPlayer(const boost::json::object& match, const char* team) const;
    BattleLogEntry ReadEntry(const boost::json::object& match) const;

    const Player& player;
    const TourConfig& tours;
    const CacheServices services;
    std::vector<BattleLogEntry> history;
    std::optional<int64_t> lastUpdate;
};

}  // namespace Metagame
