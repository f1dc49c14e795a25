#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/receive/IReceivePositionWaitTimerUtil.h"
#include "net/client/IMatchStateClient.h"

namespace Gameplay {

struct GameConfig;
struct ReceiveStrategyWrapper;

// One tick of the ball, and of the local player, after a correction.
class ECSFastForwardBallSystems final : public Feature {
public:
    ECSFastForwardBallSystems(const GameConfig& config, Contexts& contexts);
};

class ECSFastForwardPlayerSystems final : public Feature {
public:
    ECSFastForwardPlayerSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

// What the server said, first thing in a client's step, while no clock runs yet.
class ECSClientReconciliationSystems final : public Feature {
public:
    ECSClientReconciliationSystems(IMatchStateClient& client, const GameConfig& config, Contexts& contexts,
                                   ReceiveStrategyWrapper& lookAhead,
                                   Utils::IReceivePositionWaitTimerUtil& receivePositionWaitTimer);
};

}  // namespace Gameplay
