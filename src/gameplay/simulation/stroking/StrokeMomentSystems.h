#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// What happens to a player in the tick in which his racket meets the ball.

// Gives his next stroke other errors. The seeds of all players stay apart.
class ECSPlayerStrokeSeedSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerStrokeSeedSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& strikers;
    const Ecs::Group<GameEntity>& players;
};

// Has him done with the ball, and free to move.
class ECSPlayerStrokeCollisionSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerStrokeCollisionSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& strikers;
};

}  // namespace Gameplay
