#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

class GameplayParamsAsset;

// The player IDs in a practice match, in which a ball machine replaces the opponent.
inline constexpr int16_t PracticePlayerId = 1;
inline constexpr int16_t BallMachineId = 2;

// Returns the point where the ball machine launches its balls.
Platform::Vector3 GetSpawnPosition(const GameEntity& machine);

// Launches the ball from the ball machine. The machine becomes the ball's owner, like a player who has struck it.
// `court` is the game state with the match's rules and the court's surface.
void LaunchFromMachine(const GameEntity& machine, GameEntity& ball, Platform::Vector3 velocity,
                       const GameStateEntity& court, const GameplayParamsAsset& parameters);

// Creates an event that exists for one tick and reports that the ball machine has launched a ball.
void CreateMachineLaunchEvent(GameContext& game);

}  // namespace Gameplay
