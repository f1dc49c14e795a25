/*
 * Bundles two systems into one feature, the net's cloth before the ball's trail, both working on
 * the same game context.
 */
#pragma once

#include "gameplay/presentation/ball/effects/StrokeEffectSystems.h"
#include "gameplay/presentation/net/ECSNetClothEnableSystem.h"

namespace Gameplay {

class ECSBallVisualSystems final : public Feature {
public:
    explicit ECSBallVisualSystems(GameContext& game) : Feature("Ball Visual Systems") {
        Add<ECSNetClothEnableSystem>(game);
        Add<ECSBallDisableTrailSystem>(game);
    }
};

}  // namespace Gameplay
