#pragma once

#include "model/cards/ItemConfigCollection.h"
#include "server/matchmaking/ServerMatchmakingDataManager.h"
#include "server/router/MatchMapState.h"
#include "server/router/MatchRouter.h"

namespace Server {

// Fills a server with matches between bots, to see what it can carry.
class BotMatchFlooder {
public:
    // What it is given must outlive it.
    BotMatchFlooder(MatchRouter& router, const MatchMapState& mapState, const ServerMatchmakingDataManager& matchmaking,
                    const Metagame::ItemConfigCollection& items, size_t max)
        : router(router), mapState(mapState), matchmaking(matchmaking), items(items), max(max) {}

    // Up to the maximum. Throws a std::runtime_error when a match cannot be made.
    void StartFlooding();

private:
    void CreateMatch();

    MatchRouter& router;
    const MatchMapState& mapState;
    const ServerMatchmakingDataManager& matchmaking;
    const Metagame::ItemConfigCollection& items;
    const size_t max;
};

}  // namespace Server
