#pragma once

#include "court/presentation/ball/effects/StrokeEffectSystems.h"
#include "court/presentation/net/ECSNetClothEnableSystem.h"

namespace Gameplay {

class ECSBallVisualSystems final : public Feature {
public:
    explicit ECSBallVisualSystems(GameContext& game) : Feature("Ball Visual Systems") {
        Add<ECSNetClothEnableSystem>(game);
        Add<ECSBallDisableTrailSystem>(game);
    }
};

}  // namespace Gameplay
