#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/receive/IReceivePositionWaitTimerUtil.h"
#include "net/client/IMatchStateClient.h"

namespace Gameplay {

struct GameConfig;
struct ReceiveStrategyWrapper;

// After a correction by the match server, the client runs one of these two groups of systems for each tick that it
// resimulates: the first one if the ball was corrected, the second one if the local player was.
class ECSFastForwardBallSystems final : public Feature {
public:
    ECSFastForwardBallSystems(const GameConfig& config, Contexts& contexts);
};

class ECSFastForwardPlayerSystems final : public Feature {
public:
    ECSFastForwardPlayerSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

// Applies the states that the match server sent, and resimulates the entities that were corrected. Runs first in a
// client's step, while all clocks are stopped, because only the clock of the resimulated entity may advance.
class ECSClientReconciliationSystems final : public Feature {
public:
    ECSClientReconciliationSystems(IMatchStateClient& client, const GameConfig& config, Contexts& contexts,
                                   ReceiveStrategyWrapper& lookAhead,
                                   Utils::IReceivePositionWaitTimerUtil& receivePositionWaitTimer);
};

}  // namespace Gameplay
