#pragma once

#include "ecs/contexts/Contexts.h"
#include "gameplay/simulation/receive/IReceivePositionWaitTimerUtil.h"
#include "gameplay/worlds/RootSystems.h"
#include "net/client/IMatchStateClient.h"
#include "platform/loop/Time.h"

namespace Gameplay {

struct GameConfig;
struct ReceiveStrategyWrapper;

// Everything that the systems of a client's world refer to. All of it must outlive them.
struct ClientWorld {
    IMatchStateClient& client;
    const GameConfig& config;
    Contexts& contexts;
    ReceiveStrategyWrapper& lookAhead;
    Utils::IReceivePositionWaitTimerUtil& waitTimer;
};

// The systems for one step of a match on a client. They apply the server's states and simulate the local player ahead
// of the server.
class ECSClientFixedUpdateSystems final : public RootSystems {
public:
    ECSClientFixedUpdateSystems(const ClientWorld& world, RowSystems& handedIn);
};

// The systems for one frame, mostly for graphics and sound between two steps.
class ECSClientUpdateSystems : public RootSystems {
public:
    ECSClientUpdateSystems(const Platform::Time& time, Contexts& contexts, RowSystems& handedIn);
};

class ECSClientLateUpdateSystems final : public RootSystems {
public:
    explicit ECSClientLateUpdateSystems(RowSystems& handedIn);
};

// The systems that need the final camera position of the frame.
class ECSClientLateUpdatePostCameraSystems final : public RootSystems {
public:
    explicit ECSClientLateUpdatePostCameraSystems(RowSystems& handedIn);
};

}  // namespace Gameplay
