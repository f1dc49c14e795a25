/*
 * Bundles two systems that work on the game context into one feature, the net cloth one added
 * ahead of the trail one.
 */
#pragma once

#include "gameplay/court/ball/effects/StrokeEffects.h"
#include "gameplay/court/net/ECSNetClothEnableSystem.h"

namespace Gameplay {

class ECSBallVisualSystems final : public Feature {
public:
    explicit ECSBallVisualSystems(GameContext& game) : Feature("Ball Visual Systems") {
        Add<ECSNetClothEnableSystem>(game);
        Add<ECSBallDisableTrailSystem>(game);
    }
};

}  // namespace Gameplay
