#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

class GameplayParamsAsset;

// Player ids in practice, where a ball machine replaces the opponent.
inline constexpr int16_t PracticePlayerId = 1;
inline constexpr int16_t BallMachineId = 2;

// Returns the point where the machine's balls appear.
Platform::Vector3 GetSpawnPosition(const GameEntity& machine);

// Launches the ball from the machine, which becomes the ball's owner. The court is the game state that has the rules
// and the court's surface.
void LaunchFromMachine(const GameEntity& machine, GameEntity& ball, Platform::Vector3 velocity,
                       const GameStateEntity& court, const GameplayParamsAsset& parameters);

// Reports for one tick that the machine has launched a ball.
void CreateMachineLaunchEvent(GameContext& game);

}  // namespace Gameplay
