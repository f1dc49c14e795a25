#pragma once

#include "ecs/contexts/Contexts.h"
#include "gameplay/simulation/tuning/GameConfig.h"

// Functions that predict a player's next stroke, so that the player's animation can prepare for it. The player must
// have an ECSStrokeContact component.
namespace Gameplay::AnimatedStroke {

// Returns the type of the expected stroke. If the player has already made a swipe, the swipe determines the stroke's
// strength. Otherwise, the strength is medium.
StrokeType GetStrokeType(const GameEntity& player, GameContext& game, const GameConfig& config);

// The player holds the racket ready from the tick `begin` to the tick `end`, and is expected to hit the ball in the
// tick `stroke`.
struct PrepareWindow {
    int32_t begin, stroke, end;
    bool Contains(int32_t tick) const { return begin <= tick && tick <= end; }
};
PrepareWindow GetPrepareWindow(const GameEntity& player, StrokeType type, GameContext& game, const GameConfig& config);

}  // namespace Gameplay::AnimatedStroke
