#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

// Returns true if the team has a player who can't score. In some tutorial matches, the umpire calls points for such a
// player, but the points aren't counted.
inline bool AnyoneInTeamCantScore(GameContext& game, Team team) {
    for (const GameEntity* player : game.GetEntitiesWithECSTeam(team)) {
        if (player->isECSScoreIncreaseSkip()) return true;
    }
    return false;
}

}  // namespace Gameplay
