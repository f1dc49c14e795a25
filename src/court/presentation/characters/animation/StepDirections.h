#pragma once

#include <optional>

#include "court/presentation/characters/CharacterVisual.h"
#include "ecs/contexts/Contexts.h"
#include "gameplay/simulation/tuning/VisualParameters.h"

// Functions that decide which way a player faces, and whether they run forwards, sideways or backwards.
namespace Gameplay::StepDirections {

using Platform::Vector3;

enum class StepDirection : int32_t { Forward, Sideway, Backward };

struct Steps {
    StepDirection direction;
    bool isShort;  // the distance is so short that the player doesn't turn
};

// Returns the direction straight to the net.
Vector3 GetCourtForwardDirection(const GameEntity& player);
Vector3 GetVelocity(const GameEntity& player);
// Returns the start, destination and speed of the visible character's current walk or run, or nothing if the character
// stands still.
std::optional<CharacterVisual::Walk> GetVisibleWalk(const GameEntity& player);
// Returns the direction in which the player should face. This is the running direction, or the direction to the net if
// the player watches the ball, prepares a stroke or stands still.
Vector3 GetOrientation(const GameEntity& player);
Steps GetSteps(const GameEntity& player, Vector3 orientation, const PlayerMovementVisualParamsAsset& parameters);

}  // namespace Gameplay::StepDirections
