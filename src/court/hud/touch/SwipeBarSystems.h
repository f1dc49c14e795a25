#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Fills the swipe bar up to the power that the stroke will have, and marks the power of the player's swipe, which can
// be higher.
class ECSSwipeBarValueSystem final : public Ecs::IExecuteSystem {
public:
    ECSSwipeBarValueSystem(const GameConfig& config, GameContext& game);
    void Execute() override;

private:
    void ShowPenalty(const GameEntity& player, const GameEntity& ball, const GameEntity& bar) const;
    void ShowPower(const GameEntity& player, const GameEntity& bar) const;

    const GameConfig& config;
    const Ecs::Group<GameEntity>&localPlayers, &visible, &aiming, &balls;
};

// Shows the swipe bar while the local player is serving or receiving.
class ECSSwipeBarSystem final : public Ecs::IExecuteSystem {
public:
    ECSSwipeBarSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<InputEntity>& endedTouches;
    const Ecs::Group<GameEntity>&aiming, &notAiming, &visible, &invisible;
};

class ECSSwipeBarColorSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSSwipeBarColorSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& visible;
};

class ECSSwipeBarVisualSystems final : public Feature {
public:
    ECSSwipeBarVisualSystems(const GameConfig& config, Contexts& contexts);
};

}  // namespace Gameplay
