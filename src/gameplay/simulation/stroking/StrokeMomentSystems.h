#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// The systems in this file take effect in the tick in which a player's racket hits the ball.

// Changes the striker's random seed, so that their next stroke gets a different aim error. The seeds start as the
// players' IDs. The number of players is added each time, so that no two players ever have the same seed.
class ECSPlayerStrokeSeedSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerStrokeSeedSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& strikers;
    const Ecs::Group<GameEntity>& players;
};

// Marks the striker as having struck the ball, removes their planned stroke, and lets them move again.
class ECSPlayerStrokeCollisionSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerStrokeCollisionSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& strikers;
};

}  // namespace Gameplay
