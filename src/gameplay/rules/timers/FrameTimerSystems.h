#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/loop/Time.h"

// Systems for timers that count down in seconds instead of ticks, and are updated once per frame. Only clients use
// these timers, for the camera and for messages on the screen. The timers expire like those in FixedTimerSystems.h.

namespace Gameplay {

class ECSTimerCleanupSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSTimerCleanupSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& finished;
    const Ecs::Group<GameEntity>& kept;
};

class ECSTimerSystem final : public Ecs::IExecuteSystem {
public:
    ECSTimerSystem(const Platform::Time& time, GameContext& game);
    void Execute() override;

private:
    const Platform::Time& time;
    const Ecs::Group<GameEntity>& running;
};

class ECSTimerSystems final : public Feature {
public:
    ECSTimerSystems(const Platform::Time& time, Contexts& contexts);
};

}  // namespace Gameplay
