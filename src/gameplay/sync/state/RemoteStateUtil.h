#pragma once

#include "ecs/generated/components/rules.h"

class GameStateEntity;

namespace Gameplay::RemoteStateUtil {

// Returns a record of the current game state, for clients that don't simulate the rules.
ECSGameStateRemoteStateComponent CreateGameStateRemoteState(const GameStateEntity& entity);

}  // namespace Gameplay::RemoteStateUtil
