#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Warns over a receiver's head of a ball that is hard to meet, unless his string helps him.
class ExclamationMarkVisibilitySystem final : public Ecs::IExecuteSystem {
public:
    explicit ExclamationMarkVisibilitySystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>&marks, &balls;
};

class ECSExclamationMarkPositionSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSExclamationMarkPositionSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
};

// Lets a ball that clips the net burst there. No match asks for it.
class ECSNetHitVisualSystems final : public Ecs::IExecuteSystem {
public:
    explicit ECSNetHitVisualSystems(Contexts& contexts);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>&balls, &hits;
};

}  // namespace Gameplay
