#pragma once

#include <optional>

#include "court/presentation/characters/CharacterVisual.h"
#include "ecs/contexts/Contexts.h"
#include "gameplay/simulation/tuning/VisualParameters.h"

// Functions that decide which way a player faces, and with which steps the player moves.
namespace Gameplay::StepDirections {

using Platform::Vector3;

enum class StepDirection : int32_t { Forward, Sideway, Backward };

struct Steps {
    StepDirection direction;
    bool isShort;  // so short that the player doesn't turn
};

// Returns the direction to the net, along the court.
Vector3 GetCourtForwardDirection(const GameEntity& player);
Vector3 GetVelocity(const GameEntity& player);
// Returns the walk that the player's visual shows, or nothing if the player stands still.
std::optional<CharacterVisual::Walk> GetWay(const GameEntity& player);
// Returns the direction to the net while the player deals with the ball or stands still, otherwise the running
// direction.
Vector3 GetOrientation(const GameEntity& player);
Steps GetSteps(const GameEntity& player, Vector3 orientation, const PlayerMovementVisualParamsAsset& parameters);

}  // namespace Gameplay::StepDirections
