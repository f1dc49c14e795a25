#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "platform/loop/Time.h"

namespace Gameplay {

// Advances the animations in which players prepare for a stroke and swing. Runs in every frame, and not only in the
// simulation's fixed steps. The animations follow the player's simulated clock, so that the racket meets the ball
// exactly when the stroke happens.
class ECSCharacterAnimationTimeSystem final : public Ecs::IExecuteSystem {
public:
    ECSCharacterAnimationTimeSystem(const Platform::Time& time, GameContext& game, const GameConfig& config);
    void Execute() override;

private:
    // Shows a player's swing. The racket hits the ball `contactTicks` ticks after `start`. Fake strokes, which are
    // swings without a ball, use the same animation.
    void ShowSwing(const GameEntity& player, StrokeType type, int32_t start, int32_t contactTicks,
                   int32_t durationTicks) const;

    const Platform::Time& time;
    GameContext& game;
    const GameConfig& config;
    const Ecs::Group<GameEntity>&preparing, &striking, &fakeStrokes;
};

}  // namespace Gameplay
