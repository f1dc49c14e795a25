#pragma once

#include "ecs/contexts/Contexts.h"
#include "gameplay/simulation/tuning/GameConfig.h"

// The stroke that a player's animation prepares for. The player must have a stroke contact.
namespace Gameplay::AnimatedStroke {

// The stroke is as strong as the swipe that the player has already made, or of medium strength without one.
StrokeType GetStrokeType(const GameEntity& player, GameContext& game, const GameConfig& config);

// The ticks during which the player holds the racket ready, including the first and the last one.
struct PrepareWindow {
    int32_t begin, stroke, end;
    bool Contains(int32_t tick) const { return begin <= tick && tick <= end; }
};
PrepareWindow GetPrepareWindow(const GameEntity& player, StrokeType type, GameContext& game, const GameConfig& config);

}  // namespace Gameplay::AnimatedStroke
