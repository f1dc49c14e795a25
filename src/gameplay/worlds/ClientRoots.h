#pragma once

#include "ecs/contexts/Contexts.h"
#include "gameplay/simulation/receive/IReceivePositionWaitTimerUtil.h"
#include "gameplay/worlds/RootSystems.h"
#include "net/client/IMatchStateClient.h"
#include "platform/loop/Time.h"

namespace Gameplay {

struct GameConfig;
struct ReceiveStrategyWrapper;

// What the systems of a client's world are built over; all of it outlives them.
struct ClientWorld {
    IMatchStateClient& client;
    const GameConfig& config;
    Contexts& contexts;
    ReceiveStrategyWrapper& lookAhead;
    Utils::IReceivePositionWaitTimerUtil& waitTimer;
};

// One step of a match on a client: the server's states come in, the own player is simulated ahead of them.
class ECSClientFixedUpdateSystems final : public RootSystems {
public:
    ECSClientFixedUpdateSystems(const ClientWorld& world, RowSystems& handedIn);
};

// One frame: mostly what is drawn and heard between two steps.
class ECSClientUpdateSystems : public RootSystems {
public:
    ECSClientUpdateSystems(const Platform::Time& time, Contexts& contexts, RowSystems& handedIn);
};

class ECSClientLateUpdateSystems final : public RootSystems {
public:
    explicit ECSClientLateUpdateSystems(RowSystems& handedIn);
};

// Once the camera stands where it will be seen from.
class ECSClientLateUpdatePostCameraSystems final : public RootSystems {
public:
    explicit ECSClientLateUpdatePostCameraSystems(RowSystems& handedIn);
};

}  // namespace Gameplay
