#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

// Whether the ball has passed, in this tick, the given share of its way to the first bounce. True once for each flight.
bool PassesShareOfFlight(const GameEntity& ball, float share, GameContext& game);
// It lands in this tick.
inline bool HasJustBounced(const GameEntity& ball, GameContext& game) { return PassesShareOfFlight(ball, 1.0f, game); }
// By now one sees that it goes out.
inline bool IsSeenToGoOut(const GameEntity& ball, GameContext& game) { return PassesShareOfFlight(ball, 0.8f, game); }

}  // namespace Gameplay
