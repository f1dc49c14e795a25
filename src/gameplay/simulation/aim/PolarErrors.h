#pragma once

#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"
#include "platform/math/Rect.h"
#include "platform/random/UniformRandom.h"

// A swipe never lands exactly where it aims: its target is displaced by a random distance in a random
// direction.
namespace Gameplay {

// A stroke as it was aimed.
struct AimedStroke {
    TrajectoryMath::WorldConstants constants;
    Vector3 strokePoint;
    Vector3 targetPosition;
    float timeToLand = 0.0f;
};

// What became of it.
struct PolarRandomizedAim {
    Vector3 TargetPosition;
    Vector3 StrokeVelocity;
    ECSRandomPolarInputTypeComponent RandomPolar;  // how it was drawn
};

// How far strokes stray, by the score of the incoming ball: the deviation of the Gaussian errors.
inline float RadialError(const GameplayParamsAsset& parameters, float ballScore) {
    return parameters.RadialErrorByScore(ballScore);
}
inline float RadialErrorOfSwipe(const GameplayParamsAsset& parameters, float ballScore, float normalizedInputSpeed) {
    return parameters.RadialErrorByScore(ballScore) *
           parameters.RadialErrorMultiplierBySwipeNormalizedSpeed(normalizedInputSpeed);
}

// Drawn from the match seed and the stroke seed, so that client and server miss alike.
namespace PolarGaussianErrorStrokeStrategy {
PolarRandomizedAim InitialVelocity(const AimedStroke& stroke, float radialError, int32_t seed, int32_t tick);
}
namespace PolarGaussianErrorStrokeIntersectionStrategy {
// A target out of the area gets a second draw.
PolarRandomizedAim InitialVelocity(const AimedStroke& stroke, float radialError, int32_t seed, int32_t tick,
                                   const Platform::Rect& inbounds);
// A target that strays out of the area is moved into it, along the edge of the error.
PolarRandomizedAim InitialVelocityWithIntersect(const AimedStroke& stroke, float radialError, int32_t seed,
                                                int32_t tick, const Platform::Rect& inbounds,
                                                Platform::UniformRandom& random);
}  // namespace PolarGaussianErrorStrokeIntersectionStrategy

// Drawn by each machine for itself; the server's draw counts.
namespace PolarUniformErrorStrokeStrategy {
PolarRandomizedAim InitialVelocity(const AimedStroke& stroke, float radialError, Platform::UniformRandom& random);
}
namespace PolarUniformErrorStrokeIntersectionStrategy {
// A target out of the area gets a second draw.
PolarRandomizedAim InitialVelocity(const AimedStroke& stroke, float radialError, const Platform::Rect& inbounds,
                                   Platform::UniformRandom& random);
}  // namespace PolarUniformErrorStrokeIntersectionStrategy

}  // namespace Gameplay
