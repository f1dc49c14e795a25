#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/receive/IReceivePositionWaitTimerUtil.h"
#include "net/client/IMatchStateClient.h"

namespace Gameplay {

struct GameConfig;
struct ReceiveStrategyWrapper;

// The systems that resimulate one tick after a correction, either for the ball or for the local player.
class ECSFastForwardBallSystems final : public Feature {
public:
    ECSFastForwardBallSystems(const GameConfig& config, Contexts& contexts);
};

class ECSFastForwardPlayerSystems final : public Feature {
public:
    ECSFastForwardPlayerSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

// Applies the states that the match server sent. Runs first in a client's step, before any clock is running, because
// corrected entities are resimulated one at a time.
class ECSClientReconciliationSystems final : public Feature {
public:
    ECSClientReconciliationSystems(IMatchStateClient& client, const GameConfig& config, Contexts& contexts,
                                   ReceiveStrategyWrapper& lookAhead,
                                   Utils::IReceivePositionWaitTimerUtil& receivePositionWaitTimer);
};

}  // namespace Gameplay
