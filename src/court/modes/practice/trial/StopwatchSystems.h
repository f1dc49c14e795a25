#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Systems that measure how long an exercise takes, in whole seconds. They read the clock of the entity that stores the
// player's score.

namespace Gameplay {

class ECSStopwatchInitializerSystem final : public Ecs::IExecuteSystem {
public:
    ECSStopwatchInitializerSystem(GameContext& game, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& clocks;
    const Ecs::Group<TimeoutEntity>& stopwatches;
};

class ECSStopwatchUpdaterSystem final : public Ecs::IExecuteSystem {
public:
    ECSStopwatchUpdaterSystem(GameContext& game, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& clocks;
    const Ecs::Group<TimeoutEntity>& stopwatches;
};

}  // namespace Gameplay
