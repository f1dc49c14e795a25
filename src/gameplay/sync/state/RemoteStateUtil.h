#pragma once

#include "ecs/generated/components/rules.h"

class GameStateEntity;

namespace Gameplay::RemoteStateUtil {

// What the rules say at this moment, for clients that do not simulate them.
ECSGameStateRemoteStateComponent CreateGameStateRemoteState(const GameStateEntity& entity);

}  // namespace Gameplay::RemoteStateUtil
