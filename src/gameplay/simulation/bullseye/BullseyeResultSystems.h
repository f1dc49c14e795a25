#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/math/Vector2.h"

// These systems create one result for every ball of a Bullseye match, as soon as the result is certain. The result
// contains the tick in which it takes effect, for example when the ball lands.

namespace Gameplay {

struct ECSBullseyeHitResultComponent;
struct ECSBullseyeTargetAnimComponent;

// Creates the result of a ball as soon as the player strikes it, because its landing point is already known then.
class ECSBullseyeBallHitResultSystem final : public Ecs::IExecuteSystem {
public:
    ECSBullseyeBallHitResultSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

    // Returns the same position for every time, because targets don't move during a round.
    static Platform::Vector2 TargetPositionAtTime(float time, const ECSBullseyeTargetAnimComponent& anim);

private:
    ECSBullseyeHitResultComponent Judge(Platform::Vector2 landing, const GameStateEntity& match) const;

    GameContext& game;
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& struckBalls;
    const Ecs::Group<GameEntity>& targets;
};

// Creates the result of a ball that the player missed.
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
