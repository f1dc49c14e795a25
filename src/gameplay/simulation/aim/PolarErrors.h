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

// Returns the standard deviation of a stroke's random error, in metres. `ballScore` is the accuracy score of the
// incoming ball: the easier the ball is to play, the smaller the error.
inline float RadialError(const GameplayParamsAsset& parameters, float ballScore) {
    return parameters.RadialErrorByScore(ballScore);
}
inline float RadialErrorOfSwipe(const GameplayParamsAsset& parameters, float ballScore, float normalizedInputSpeed) {
    return parameters.RadialErrorByScore(ballScore) *
           parameters.RadialErrorMultiplierBySwipeNormalizedSpeed(normalizedInputSpeed);
}

// Calculates the random error from the seeds of the match and of the stroke, so that client and server get the same
// error.
namespace PolarGaussianErrorStrokeStrategy {
PolarRandomizedAim InitialVelocity(const AimedStroke& stroke, float radialError, int32_t seed, int32_t tick);
}
namespace PolarGaussianErrorStrokeIntersectionStrategy {
// Picks another random error if the first one moves the target out of `inbounds`.
PolarRandomizedAim InitialVelocity(const AimedStroke& stroke, float radialError, int32_t seed, int32_t tick,
                                   const Platform::Rect& inbounds);
// If the error moves the target out of `inbounds`, picks a random point that is inside both `inbounds` and the circle
// of possible errors. Keeps the target if this circle doesn't cross the border of `inbounds`.
PolarRandomizedAim InitialVelocityWithIntersect(const AimedStroke& stroke, float radialError, int32_t seed,
                                                int32_t tick, const Platform::Rect& inbounds,
                                                Platform::UniformRandom& random);
}  // namespace PolarGaussianErrorStrokeIntersectionStrategy

// Picks the error with a random generator that client and server don't share. They get different errors, and the
// server's error is the valid one.
namespace PolarUniformErrorStrokeStrategy {
PolarRandomizedAim InitialVelocity(const AimedStroke& stroke, float radialError, Platform::UniformRandom& random);
}
namespace PolarUniformErrorStrokeIntersectionStrategy {
// Picks another random error if the first one moves the target out of `inbounds`.
PolarRandomizedAim InitialVelocity(const AimedStroke& stroke, float radialError, const Platform::Rect& inbounds,
                                   Platform::UniformRandom& random);
}  // namespace PolarUniformErrorStrokeIntersectionStrategy

}  // namespace Gameplay
