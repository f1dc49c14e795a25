#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Lets the line referees call a ball out where it is seen to bounce, stand up for a point and bend for a serve.
class ECSLineRefereeAnimationSystem final : public Ecs::IExecuteSystem {
public:
    ECSLineRefereeAnimationSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    bool CallsOut(const GameEntity& ball) const;
    // On whose side the ball has bounced, as the local player sees the court.
    int32_t MaskFor(float x) const;

    GameContext& game;
    const Ecs::Group<GameEntity>& referees;
    const Ecs::Group<GameEntity>& badBalls;
    const Ecs::Group<GameEntity>& tosses;
    const Ecs::Group<GameEntity>& localPlayers;
    const Ecs::Group<GameStateEntity>& points;
};

}  // namespace Gameplay
