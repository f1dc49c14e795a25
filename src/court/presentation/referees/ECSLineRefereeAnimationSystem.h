#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Animates the line referees. They raise a hand when the visible ball bounces out, stand up after a point, and bend
// down for a serve.
class ECSLineRefereeAnimationSystem final : public Ecs::IExecuteSystem {
public:
    ECSLineRefereeAnimationSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    bool CallsOut(const GameEntity& ball) const;
    // Returns the bit mask of the referee on the side where the ball bounced. Left and right are as the local player
    // sees the court. If there is no local player, returns the mask of both referees.
    int32_t MaskFor(float x) const;

    GameContext& game;
    const Ecs::Group<GameEntity>& referees;
    const Ecs::Group<GameEntity>& badBalls;
    const Ecs::Group<GameEntity>& tosses;
    const Ecs::Group<GameEntity>& localPlayers;
    const Ecs::Group<GameStateEntity>& points;
};

}  // namespace Gameplay
