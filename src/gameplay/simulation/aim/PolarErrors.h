#pragma once

#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"
#include "platform/math/Rect.h"
#include "platform/random/UniformRandom.h"

// The random errors of strokes. The ball never lands exactly where the player aims, because the target is moved by a
// random distance in a random direction.
namespace Gameplay {

// A stroke before the random error is added.
struct AimedStroke {
    TrajectoryMath::WorldConstants constants;
    Vector3 strokePoint;
    Vector3 targetPosition;
    float timeToLand = 0.0f;
};

// A stroke after the random error was added.
struct PolarRandomizedAim {
    Vector3 TargetPosition;
    Vector3 StrokeVelocity;
    ECSRandomPolarInputTypeComponent RandomPolar;  // how the random error was calculated
};

// Returns the standard deviation of a stroke's random error, in metres. `ballScore` rates the incoming ball: the easier
// it is to play, the higher the score and the smaller the error.
inline float RadialError(const GameplayParamsAsset& parameters, float ballScore) {
    return parameters.RadialErrorByScore(ballScore);
}
inline float RadialErrorOfSwipe(const GameplayParamsAsset& parameters, float ballScore, float normalizedInputSpeed) {
    return parameters.RadialErrorByScore(ballScore) *
           parameters.RadialErrorMultiplierBySwipeNormalizedSpeed(normalizedInputSpeed);
}
// Returns whether a swipe is so quick that the ball strays at least five times as far as usual.
inline bool IsRushed(const GameplayParamsAsset& parameters, float normalizedInputSpeed) {
    return parameters.RadialErrorMultiplierBySwipeNormalizedSpeed(normalizedInputSpeed) >= 5.0f;
}

// Adds a random error to the stroke. The random numbers depend only on the match's `seed` and on the stroke's own seed,
// which is passed as `tick`, so client and server get the same error.
namespace PolarGaussianErrorStrokeStrategy {
PolarRandomizedAim InitialVelocity(const AimedStroke& stroke, float radialError, int32_t seed, int32_t tick);
}
namespace PolarGaussianErrorStrokeIntersectionStrategy {
// Like PolarGaussianErrorStrokeStrategy, but if the error moves the target out of `inbounds`, draws a second error and
// uses it even if the target is out again.
PolarRandomizedAim InitialVelocity(const AimedStroke& stroke, float radialError, int32_t seed, int32_t tick,
                                   const Platform::Rect& inbounds);
// Adds a random error to the stroke. If this moves the target out of `inbounds`, picks a random target that is inside
// both `inbounds` and the circle of possible errors. If the circle doesn't cross the border of `inbounds`, the target
// stays out.
PolarRandomizedAim InitialVelocityWithIntersect(const AimedStroke& stroke, float radialError, int32_t seed,
                                                int32_t tick, const Platform::Rect& inbounds,
                                                Platform::UniformRandom& random);
}  // namespace PolarGaussianErrorStrokeIntersectionStrategy

// Adds a random error to the stroke. The error comes from a local random generator, so client and server get different
// errors. The server's error is the valid one.
namespace PolarUniformErrorStrokeStrategy {
PolarRandomizedAim InitialVelocity(const AimedStroke& stroke, float radialError, Platform::UniformRandom& random);
}
namespace PolarUniformErrorStrokeIntersectionStrategy {
// Like PolarUniformErrorStrokeStrategy, but if the error moves the target out of `inbounds`, draws a second error and
// uses it even if the target is out again.
PolarRandomizedAim InitialVelocity(const AimedStroke& stroke, float radialError, const Platform::Rect& inbounds,
                                   Platform::UniformRandom& random);
}  // namespace PolarUniformErrorStrokeIntersectionStrategy

}  // namespace Gameplay
