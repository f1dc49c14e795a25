#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

class GameplayParamsAsset;

// Who is who where a machine stands in for the opponent.
inline constexpr int16_t PracticePlayerId = 1;
inline constexpr int16_t BallMachineId = 2;

// Where a ball machine's balls appear.
Platform::Vector3 GetSpawnPosition(const GameEntity& machine);

// Sends the ball off from the machine, which has it from then on. The court is the game state with its rules and its
// ground.
void LaunchFromMachine(const GameEntity& machine, GameEntity& ball, Platform::Vector3 velocity,
                       const GameStateEntity& court, const GameplayParamsAsset& parameters);

// For one tick: the machine has just shot.
void CreateMachineLaunchEvent(GameContext& game);

}  // namespace Gameplay
