/*
 * Finds out whether a team serves by searching its players for a server component; an empty team
 * doesn't serve.
 */
#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay::GameContextExtensionUtil {

inline bool TeamIsServing(GameContext& game, Team team) {
    for (const GameEntity* player : game.GetEntitiesWithECSTeam(team)) {
        if (player->hasECSServer()) return true;
    }
    return false;
}

}  // namespace Gameplay::GameContextExtensionUtil
