#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "platform/loop/Time.h"

namespace Gameplay {

// Lets preparations and swings go on between the steps of the match. Both follow its clock, so that the
// strings meet the ball at the moment at which it is struck.
class ECSCharacterAnimationTimeSystem final : public Ecs::IExecuteSystem {
public:
    ECSCharacterAnimationTimeSystem(const Platform::Time& time, GameContext& game, const GameConfig& config);
    void Execute() override;

private:
    // A swing that hits the ball at some tick, or would do so.
    void ShowSwing(const GameEntity& player, StrokeType type, int32_t start, int32_t contactTicks,
                   int32_t durationTicks) const;

    const Platform::Time& time;
    GameContext& game;
    const GameConfig& config;
    const Ecs::Group<GameEntity>&preparing, &striking, &fakeStrokes;
};

}  // namespace Gameplay
