#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

struct ECSGameStateRemoteStateComponent;

// Copies the calls, reviews and end of the game from a server's record to the game state.
void WriteRallyOutcome(const ECSGameStateRemoteStateComponent& record, GameStateEntity& gameState);

}  // namespace Gameplay
