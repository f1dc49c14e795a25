#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

namespace FakeStrokes {

// From the start of a swing at nothing, at the player's pace.
struct Ticks {
    int32_t contact, duration;
};
Ticks GetTicks(const GameEntity& player, StrokeType type, GameContext& game, const GameConfig& config);

}  // namespace FakeStrokes

// Swings at nothing, which is what an untimely swipe does. Any real stroke ends them.
class ECSFakeStrokeAnimationSystem final : public Ecs::IExecuteSystem {
public:
    ECSFakeStrokeAnimationSystem(const GameConfig& config, GameContext& game);
    void Execute() override;

private:
    void CancelAll();
    void Play(GameEntity& stroke);

    const GameConfig& config;
    GameContext& game;
    const Ecs::Group<GameEntity>&fakeStrokes, &realStrokes;
};

}  // namespace Gameplay
