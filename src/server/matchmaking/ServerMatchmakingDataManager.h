#pragma once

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
    // configured.
    Metagame::ServerMatchmakingData CreateMatchmakingData(
        const protos::CreateMatchArg& request, int32_t pointsToWin = Metagame::kNormalMatchPointsToWin) const;

private:
    const Metagame::BotsConfig& bots;
    const Metagame::ItemConfigCollection& items;
};

}  // namespace Server
