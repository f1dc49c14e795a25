#pragma once

#include "ecs/generated/components/rules.h"

class GameStateEntity;

namespace Gameplay::RemoteStateUtil {

// Returns a record of the current game state. Clients need it because they don't simulate the rules themselves.
ECSGameStateRemoteStateComponent CreateGameStateRemoteState(const GameStateEntity& entity);

}  // namespace Gameplay::RemoteStateUtil
