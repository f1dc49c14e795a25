#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Some entities of a client's world are needed for only one step or one frame. These systems destroy them after all
// systems that use them have run.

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
