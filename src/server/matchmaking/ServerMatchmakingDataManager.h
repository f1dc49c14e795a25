#pragma once

#include <optional>

#include "match/data/MatchmakingData.h"

namespace protos {
class CreateMatchArg;
}
namespace Metagame {
class BotsConfig;
class ItemConfigCollection;
}  // namespace Metagame

namespace Server {

// Converts the back-end's request for a two-player match to the data from which the match world is built.
class ServerMatchmakingDataManager {
public:
    // The configurations must outlive this object.
    ServerMatchmakingDataManager(const Metagame::BotsConfig& bots, const Metagame::ItemConfigCollection& items)
        : bots(bots), items(items) {}

    // Throws a DataError if a team has no player, if the slowdown factor is invalid, or if an item or bot isn't
    // configured. If `pointsToWin` differs from the usual number, the caller must also tell the clients.
    Metagame::ServerMatchmakingData CreateMatchmakingData(const protos::CreateMatchArg& request,
                                                          std::optional<int32_t> pointsToWin = {}) const;

private:
    const Metagame::BotsConfig& bots;
    const Metagame::ItemConfigCollection& items;
};

}  // namespace Server
