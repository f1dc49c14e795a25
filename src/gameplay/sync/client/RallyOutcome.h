#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

struct ECSGameStateRemoteStateComponent;

// Copies the result of a rally from the match server's record to the game state: point, fault or let, the review, the
// pause, and the end of the game.
void WriteRallyOutcome(const ECSGameStateRemoteStateComponent& record, GameStateEntity& gameState);

}  // namespace Gameplay
