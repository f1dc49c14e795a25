#pragma once

#include "ecs/generated/GameStateContext.h"

namespace Gameplay {

// Matches the game state during a rally, which begins when the serve is in and ends when the point is decided.
inline constexpr auto RallyMatcher =
    GameStateMatcher::AllOf(GameStateMatcher::ECSGameState)
        .NoneOf(GameStateMatcher::ECSStartRally, GameStateMatcher::ECSServe, GameStateMatcher::ECSRetryServe,
                GameStateMatcher::ECSFault, GameStateMatcher::ECSLet, GameStateMatcher::ECSPoint,
                GameStateMatcher::ECSIntermission, GameStateMatcher::ECSEndGame);

}  // namespace Gameplay
