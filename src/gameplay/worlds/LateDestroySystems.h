#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Entities that live for one step or one frame of a client's world: they are destroyed once everybody has
// seen them.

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
