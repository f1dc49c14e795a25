#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Gives the preview of the ball's path a paler shade of the swipe's colour. At present, the preview ignores this
// colour.
class ECSSwipeColorToTrajectorySystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSSwipeColorToTrajectorySystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& visible;
};

// Draws a preview of the path that the ball will take after the local player's swipe, until the racket hits the ball.
class ECSTrajectoryDrawSystem final : public Ecs::IExecuteSystem {
public:
    ECSTrajectoryDrawSystem(GameContext& game, InputContext& input, GameStateContext& gameState,
                            const GameConfig& config);
    void Execute() override;

private:
    void UpdateSwipeOnSavedInputOnly(const GameEntity& player) const;
    void SetupSwipe(const GameEntity& swipe, const GameStateEntity& court) const;
    bool HasSavedOrActualStrokeInput(int32_t playerId) const;

    GameContext& game;
    InputContext& input;
    const GameConfig& config;
    const Ecs::Group<GameEntity>&endedVisible, &visuals, &expired, &balls, &localPlayers;
    const Ecs::Group<GameStateEntity>& courts;
};

}  // namespace Gameplay
