#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

namespace FakeStrokes {

// The length in ticks of a fake stroke, which is a swing without a ball. Depends on the player's speed. `contact` is
// the time until the racket would hit a ball, and `duration` is the time until the end.
struct Ticks {
    int32_t contact, duration;
};
Ticks GetTicks(const GameEntity& player, StrokeType type, GameContext& game, const GameConfig& config);

}  // namespace FakeStrokes

// Plays fake strokes: swings without a ball, for players who swipe at the wrong moment. Any real stroke cancels them.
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
