#include "gameplay/sync/state/HistoryKeeper.h"

#include <algorithm>
#include <stdexcept>

#include "ecs/generated/components/core.h"
#include "gameplay/sync/state/EntityNetworkSerializer.h"
#include "platform/wire/NetworkWriter.h"

namespace Gameplay {

void StateRecords::Copy(const GameEntity& player) {
    const int32_t tick = player.eCSClock().Tick;
    lastTick = std::max(lastTick, tick);
    Platform::NetworkWriter writer;
    EntityNetworkSerializer::Serialize(player, writer);
    records[tick].emplace_back(writer.Bytes().begin(), writer.Bytes().end());
}

std::vector<int32_t> HistoryKeeper::GetTrackedPlayerIds() const {
    std::vector<int32_t> ids;
    for (const PlayerHistoryKeep& history : histories) ids.push_back(history.playerId);
    return ids;
}

HistoryKeeper::PlayerHistoryKeep& HistoryKeeper::Find(int32_t playerId) {
    const auto found = std::ranges::find(histories, playerId, &PlayerHistoryKeep::playerId);
    return found != histories.end() ? *found : histories.emplace_back(PlayerHistoryKeep{playerId, {}, {}});
}

const HistoryKeeper::PlayerHistoryKeep& HistoryKeeper::At(int32_t playerId) const {
    const auto found = std::ranges::find(histories, playerId, &PlayerHistoryKeep::playerId);
    if (found == histories.end())
        throw std::out_of_range("No history was recorded for player " + std::to_string(playerId));
    return *found;
}

}  // namespace Gameplay
