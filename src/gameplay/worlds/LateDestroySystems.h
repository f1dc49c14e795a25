#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// These systems destroy entities that exist for only one step or one frame of a client's world, after all other systems
// have seen them.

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
