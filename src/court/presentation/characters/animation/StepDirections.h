#pragma once

#include <optional>

#include "court/presentation/characters/CharacterVisual.h"
#include "ecs/contexts/Contexts.h"
#include "gameplay/simulation/tuning/VisualParameters.h"

// Which way a player looks, and how his legs take him where he goes.
namespace Gameplay::StepDirections {

using Platform::Vector3;

enum class StepDirection : int32_t { Forward, Sideway, Backward };

struct Steps {
    StepDirection direction;
    bool isShort;  // a few steps, for which he does not turn
};

// Along the court, to the net.
Vector3 GetCourtForwardDirection(const GameEntity& player);
Vector3 GetVelocity(const GameEntity& player);
// Where he is seen to go, if he does.
std::optional<CharacterVisual::Walk> GetWay(const GameEntity& player);
// To the net as long as he has to do with the ball, else where he runs.
Vector3 GetOrientation(const GameEntity& player);
Steps GetSteps(const GameEntity& player, Vector3 orientation, const PlayerMovementVisualParamsAsset& parameters);

}  // namespace Gameplay::StepDirections
