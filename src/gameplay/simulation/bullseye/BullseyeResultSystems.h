#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/math/Vector2.h"

// Every ball of a Bullseye match gets one result, which takes effect when the ball lands.

namespace Gameplay {

struct ECSBullseyeHitResultComponent;
struct ECSBullseyeTargetAnimComponent;

// Knows where the player's shot will land as soon as he has struck it.
class ECSBullseyeBallHitResultSystem final : public Ecs::IExecuteSystem {
public:
    ECSBullseyeBallHitResultSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

    // Targets stand still during a round.
    static Platform::Vector2 TargetPositionAtTime(float time, const ECSBullseyeTargetAnimComponent& anim);

private:
    ECSBullseyeHitResultComponent Judge(Platform::Vector2 landing, const GameStateEntity& match) const;

    GameContext& game;
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& struckBalls;
    const Ecs::Group<GameEntity>& targets;
};

// For a ball that the player let go by.
class ECSBullseyeNoStrokeHitResultSystem final : public Ecs::IExecuteSystem {
public:
    ECSBullseyeNoStrokeHitResultSystem(GameContext& game, GameStateContext& gameState, InputContext& input);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<InputEntity>& noStrokes;
};

}  // namespace Gameplay
