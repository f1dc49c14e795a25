#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Systems that destroy the entities that a client's world needs for only one step or one frame. They run after all
// systems that use these entities.

namespace Gameplay {

class ECSFixedLateDestroySystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSFixedLateDestroySystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& flagged;
};

class ECSLateDestroySystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSLateDestroySystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& flagged;
};

}  // namespace Gameplay
