#pragma once

#include "ecs/generated/GameStateContext.h"

namespace Gameplay {

// The game state while the serve is in and the players return each other's balls.
inline constexpr auto RallyMatcher =
    GameStateMatcher::AllOf(GameStateMatcher::ECSGameState)
        .NoneOf(GameStateMatcher::ECSStartRally, GameStateMatcher::ECSServe, GameStateMatcher::ECSRetryServe,
                GameStateMatcher::ECSFault, GameStateMatcher::ECSLet, GameStateMatcher::ECSPoint,
                GameStateMatcher::ECSIntermission, GameStateMatcher::ECSEndGame);

}  // namespace Gameplay
