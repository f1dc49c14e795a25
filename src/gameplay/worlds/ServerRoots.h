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

// The objects that the systems of a match server's world refer to. All of them must outlive the systems.
struct ServerWorld {
    const GameConfig& config;
    Server::IMatchServer& session;
    Contexts& contexts;
    ReceiveStrategyWrapper& lookAhead;
    const Platform::Time& time;
    ECSServerCheatsHandlerSystem::OverrideStats overrideStats;
    std::string matchId, region, tourId;
};

// The systems for one step of a match on the match server, which is either a separate process or part of the client.
class ECSServerFixedUpdateSystems final : public RootSystems {
public:
    ECSServerFixedUpdateSystems(const ServerWorld& world, RowSystems& handedIn);
};

}  // namespace Gameplay
