#pragma once

#include "ecs/contexts/Contexts.h"
#include "gameplay/simulation/tuning/GameConfig.h"

// The stroke that a player is shown to expect. He must have a stroke contact.
namespace Gameplay::AnimatedStroke {

// As strong as the stroke that he has already told, or of medium strength.
StrokeType GetStrokeType(const GameEntity& player, GameContext& game, const GameConfig& config);

// The ticks in which he holds his racket ready, the first and the last one included.
struct PrepareWindow {
    int32_t begin, stroke, end;
    bool Contains(int32_t tick) const { return begin <= tick && tick <= end; }
};
PrepareWindow GetPrepareWindow(const GameEntity& player, StrokeType type, GameContext& game, const GameConfig& config);

}  // namespace Gameplay::AnimatedStroke
