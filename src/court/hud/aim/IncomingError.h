#pragma once

#include "core/config/IRuntimeConfigurationUtil.h"
#include "court/presentation/aim/RandomPolarNetVisualController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"

namespace Gameplay {

// Returns whether the rings that show how far a stroke can miss should be drawn filled. At present, the rings ignore
// this setting. `configurations` must contain exactly one entity.
inline bool FillsError(const Ecs::Group<GameEntity>& configurations) {
    return configurations.SingleEntity()->eCSRuntimeConfig().Value->ShowFilledError;
}

// Shows how far a player can miss the target when they return this ball. If `shrinks` is true, the ring first ignores
// the bonus from the player's racket string, and then shrinks to its actual size.
inline void ShowErrorOfIncomingBall(RandomPolarNetVisualController& ring, const GameplayParamsAsset& parameters,
                                    const ECSBallScoreComponent& ball, bool shrinks, bool filled) {
    const auto size = [&](int32_t score) { return 2.0f * parameters.RadialErrorByScore(static_cast<float>(score)); };
    ring.SetInnerRingSizeOnReceive(size(ball.ScoreOriginal), size(ball.Score), ball.ScoreOriginal, ball.Score, shrinks);
    ring.SetScore(ball.Score, filled);
}

}  // namespace Gameplay
