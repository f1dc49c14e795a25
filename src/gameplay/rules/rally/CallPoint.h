#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

// Whether the team has a player who can't score. In some training matches, points for such players are called but not
// counted.
inline bool AnyoneInTeamCantScore(GameContext& game, Team team) {
    for (const GameEntity* player : game.GetEntitiesWithECSTeam(team)) {
        if (player->isECSScoreIncreaseSkip()) return true;
    }
    return false;
}

}  // namespace Gameplay
