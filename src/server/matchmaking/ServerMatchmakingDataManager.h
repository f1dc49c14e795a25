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

// Makes of the back-end's request for a match of two players what its world is built from.
class ServerMatchmakingDataManager {
public:
    // The configurations must outlive it.
    ServerMatchmakingDataManager(const Metagame::BotsConfig& bots, const Metagame::ItemConfigCollection& items)
        : bots(bots), items(items) {}

    // Throws a DataError for a team without a player, for a time that cannot run, and for items and bots that are not
    // configured. Other points than the usual ones have to be told to the players, too.
    Metagame::ServerMatchmakingData CreateMatchmakingData(const protos::CreateMatchArg& request,
                                                          std::optional<int32_t> pointsToWin = {}) const;

private:
    const Metagame::BotsConfig& bots;
    const Metagame::ItemConfigCollection& items;
};

}  // namespace Server
