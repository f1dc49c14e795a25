#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

struct ECSGameStateRemoteStateComponent;

// Writes what a record of the server says of calls, reviews and the end of the game.
void WriteRallyOutcome(const ECSGameStateRemoteStateComponent& record, GameStateEntity& gameState);

}  // namespace Gameplay
