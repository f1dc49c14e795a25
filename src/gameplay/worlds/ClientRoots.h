#pragma once

#include "ecs/contexts/Contexts.h"
#include "gameplay/simulation/receive/IReceivePositionWaitTimerUtil.h"
#include "gameplay/worlds/RootSystems.h"
#include "net/client/IMatchStateClient.h"
#include "platform/loop/Time.h"

namespace Gameplay {

struct GameConfig;
struct ReceiveStrategyWrapper;

// The objects that the systems of a client's match world refer to. All of them must outlive the systems.
struct ClientWorld {
    IMatchStateClient& client;
    const GameConfig& config;
    Contexts& contexts;
    ReceiveStrategyWrapper& lookAhead;
    Utils::IReceivePositionWaitTimerUtil& waitTimer;
};

// The systems for one step of a match on a client. They apply the match server's states, and simulate the local player
// ahead of that server.
class ECSClientFixedUpdateSystems final : public RootSystems {
public:
    ECSClientFixedUpdateSystems(const ClientWorld& world, RowSystems& handedIn);
};

// The systems for one frame. Most of them update graphics and sound, which must change in every frame, even if there
// are several frames between two steps.
class ECSClientUpdateSystems : public RootSystems {
public:
    ECSClientUpdateSystems(const Platform::Time& time, Contexts& contexts, RowSystems& handedIn);
};

class ECSClientLateUpdateSystems final : public RootSystems {
public:
    explicit ECSClientLateUpdateSystems(RowSystems& handedIn);
};

// The systems that need the camera's final position in the frame.
class ECSClientLateUpdatePostCameraSystems final : public RootSystems {
public:
    explicit ECSClientLateUpdatePostCameraSystems(RowSystems& handedIn);
};

}  // namespace Gameplay
