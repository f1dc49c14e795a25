#pragma once

#include <map>
#include <span>
#include <vector>

#include "ecs/generated/GameContext.h"

namespace Gameplay {

// The states of one player, as seen by either the client or the match server. They are stored by the player's tick, in
// the format of EntityNetworkSerializer.
class StateRecords {
public:
    void Copy(const GameEntity& player);

    // Returns the highest recorded tick, or 0 if there is none.
    int32_t LastTick() const { return lastTick; }
    // Returns the first state that was recorded for this tick. Throws if there is none.
    std::span<const uint8_t> At(int32_t tick) const { return records.at(tick).front(); }

private:
    int32_t lastTick = 0;
    std::map<int32_t, std::vector<std::vector<uint8_t>>> records;
};

// Records the states of each player on the client and on the match server, for debugging. States are never deleted.
// Requesting the states of a player who was never recorded throws a std::out_of_range.
class HistoryKeeper {
public:
    void CopyToClientEntities(int32_t playerId, const GameEntity& player) { Find(playerId).client.Copy(player); }
    void CopyToServerEntities(int32_t playerId, const GameEntity& player) { Find(playerId).server.Copy(player); }

    // Returns the players' ids in the order in which the players were first recorded.
    std::vector<int32_t> GetTrackedPlayerIds() const;
    const StateRecords& ClientStates(int32_t playerId) const { return At(playerId).client; }
    const StateRecords& ServerStates(int32_t playerId) const { return At(playerId).server; }

private:
    struct PlayerHistoryKeep {
        int32_t playerId;
        StateRecords client;
        StateRecords server;
    };
    PlayerHistoryKeep& Find(int32_t playerId);
    const PlayerHistoryKeep& At(int32_t playerId) const;

    std::vector<PlayerHistoryKeep> histories;
};

}  // namespace Gameplay
