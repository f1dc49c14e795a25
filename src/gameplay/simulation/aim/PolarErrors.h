#pragma once

#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"
#include "platform/math/Rect.h"
#include "platform/random/UniformRandom.h"

// Random errors of strokes. A stroke never lands exactly where the player aims: its target is displaced by a random
// distance in a random direction.
namespace Gameplay {

// A stroke without its random error.
struct AimedStroke {
    TrajectoryMath::WorldConstants constants;
    Vector3 strokePoint;
    Vector3 targetPosition;
    float timeToLand = 0.0f;
};

// A stroke with its random error.
struct PolarRandomizedAim {
    Vector3 TargetPosition;
    Vector3 StrokeVelocity;
    ECSRandomPolarInputTypeComponent RandomPolar;  // how the error was drawn
};

// Returns the standard deviation of the random errors, in metres. It depends on the incoming ball's score, which rates
// how easy the ball is to play.
inline float RadialError(const GameplayParamsAsset& parameters, float ballScore) {
    return parameters.RadialErrorByScore(ballScore);
}
inline float RadialErrorOfSwipe(const GameplayParamsAsset& parameters, float ballScore, float normalizedInputSpeed) {
    return parameters.RadialErrorByScore(ballScore) *
           parameters.RadialErrorMultiplierBySwipeNormalizedSpeed(normalizedInputSpeed);
}

// Draws the error from the match's seed and the stroke's seed, so that client and server get the same one.
namespace PolarGaussianErrorStrokeStrategy {
PolarRandomizedAim InitialVelocity(const AimedStroke& stroke, float radialError, int32_t seed, int32_t tick);
}
namespace PolarGaussianErrorStrokeIntersectionStrategy {
// Draws a second error if the first one moves the target out of the area.
PolarRandomizedAim InitialVelocity(const AimedStroke& stroke, float radialError, int32_t seed, int32_t tick,
                                   const Platform::Rect& inbounds);
// If the error moves the target out of the area, picks a random point inside both the area and the error circle. Keeps
// the target if their borders don't cross.
PolarRandomizedAim InitialVelocityWithIntersect(const AimedStroke& stroke, float radialError, int32_t seed,
                                                int32_t tick, const Platform::Rect& inbounds,
                                                Platform::UniformRandom& random);
}  // namespace PolarGaussianErrorStrokeIntersectionStrategy

// Draws the error from a generator that isn't shared. Client and server get different errors, and the server's counts.
namespace PolarUniformErrorStrokeStrategy {
PolarRandomizedAim InitialVelocity(const AimedStroke& stroke, float radialError, Platform::UniformRandom& random);
}
namespace PolarUniformErrorStrokeIntersectionStrategy {
// Draws a second error if the first one moves the target out of the area.
PolarRandomizedAim InitialVelocity(const AimedStroke& stroke, float radialError, const Platform::Rect& inbounds,
                                   Platform::UniformRandom& random);
}  // namespace PolarUniformErrorStrokeIntersectionStrategy

}  // namespace Gameplay
