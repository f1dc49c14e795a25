#pragma once

#include "model/cards/ItemConfigCollection.h"
#include "server/matchmaking/ServerMatchmakingDataManager.h"
#include "server/router/MatchMapState.h"
#include "server/router/MatchRouter.h"

namespace Server {

// Fills a match server with matches between bots, to test how many matches it can run.
class BotMatchFlooder {
public:
    // All objects passed here must outlive this one.
    BotMatchFlooder(MatchRouter& router, const MatchMapState& mapState, const ServerMatchmakingDataManager& matchmaking,
                    const Metagame::ItemConfigCollection& items, size_t max)
        : router(router), mapState(mapState), matchmaking(matchmaking), items(items), max(max) {}

    // Creates matches until the maximum is running. Throws a std::runtime_error if a match can't be created.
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
