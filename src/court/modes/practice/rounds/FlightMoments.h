#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

// Returns true only in the tick in which the ball passes this share of its way to the first bounce.
bool PassesShareOfFlight(const GameEntity& ball, float share, GameContext& game);
// Returns true only in the tick in which the ball lands.
inline bool HasJustBounced(const GameEntity& ball, GameContext& game) { return PassesShareOfFlight(ball, 1.0f, game); }
// Returns true only in the tick in which players can first see that a ball will go out. Call it only for balls that do.
inline bool IsSeenToGoOut(const GameEntity& ball, GameContext& game) { return PassesShareOfFlight(ball, 0.8f, game); }

}  // namespace Gameplay
