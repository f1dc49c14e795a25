#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

// Some players of the training matches play without winning points. Theirs are called but not scored.
inline bool AnyoneInTeamCantScore(GameContext& game, Team team) {
    for (const GameEntity* player : game.GetEntitiesWithECSTeam(team)) {
        if (player->isECSScoreIncreaseSkip()) return true;
    }
    return false;
}

}  // namespace Gameplay
