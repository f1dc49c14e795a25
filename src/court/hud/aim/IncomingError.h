#pragma once

#include "core/config/IRuntimeConfigurationUtil.h"
#include "court/presentation/aim/RandomPolarNetVisualController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"

namespace Gameplay {

// Expects one entity with a configuration.
inline bool FillsError(const Ecs::Group<GameEntity>& configurations) {
    return configurations.SingleEntity()->eCSRuntimeConfig().Value->ShowFilledError;
}

// How far the answer to a ball may stray. What a string gives back of the ball's score shrinks the ring.
inline void ShowErrorOfIncomingBall(RandomPolarNetVisualController& ring, const GameplayParamsAsset& parameters,
                                    const ECSBallScoreComponent& ball, bool shrinks, bool filled) {
    const auto size = [&](int32_t score) { return 2.0f * parameters.RadialErrorByScore(static_cast<float>(score)); };
    ring.SetInnerRingSizeOnReceive(size(ball.ScoreOriginal), size(ball.Score), ball.ScoreOriginal, ball.Score, shrinks);
    ring.SetScore(ball.Score, filled);
}

}  // namespace Gameplay
