#pragma once

#include <string>

#include "ecs/contexts/Contexts.h"
#include "gameplay/sync/server/ECSServerCheatsHandlerSystem.h"
#include "gameplay/worlds/RootSystems.h"
#include "net/session/IMatchServer.h"
#include "platform/loop/Time.h"

namespace Gameplay {

struct GameConfig;
struct ReceiveStrategyWrapper;

// What the systems of a server's world are built over; all of it outlives them.
struct ServerWorld {
    const GameConfig& config;
    Server::IMatchServer& session;
    Contexts& contexts;
    ReceiveStrategyWrapper& lookAhead;
    const Platform::Time& time;
    ECSServerCheatsHandlerSystem::OverrideStats overrideStats;
    std::string matchId, region, tourId;
};

// One step of a match on a server, dedicated or in process.
class ECSServerFixedUpdateSystems final : public RootSystems {
public:
    ECSServerFixedUpdateSystems(const ServerWorld& world, RowSystems& handedIn);
};

}  // namespace Gameplay
