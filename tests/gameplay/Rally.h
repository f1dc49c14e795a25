#pragma once

#include "ecs/generated/GameStateContext.h"

namespace Gameplay {

// Selects the game state entity only during a rally: from a good serve until the point is decided.
inline constexpr auto RallyMatcher =
    GameStateMatcher::AllOf(GameStateMatcher::ECSGameState)
        .NoneOf(GameStateMatcher::ECSStartRally, GameStateMatcher::ECSServe, GameStateMatcher::ECSRetryServe,
                GameStateMatcher::ECSFault, GameStateMatcher::ECSLet, GameStateMatcher::ECSPoint,
                GameStateMatcher::ECSIntermission, GameStateMatcher::ECSEndGame);

}  // namespace Gameplay
