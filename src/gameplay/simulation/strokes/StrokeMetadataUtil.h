#pragma once

#include <cstdint>

#include "gameplay/simulation/strokes/AnimationMetadata.h"

// Returns the durations of a stroke's animations in ticks.
namespace Gameplay::StrokeMetadataUtil {

// If the character has no animation for the stroke, logs an error and returns a short default.
const PrepareAnimationInfo& GetAnimatorPrepareType(StrokeType type, const AnimationMetadata& metadata);
const SwingAnimationInfo& GetAnimatorSwingType(StrokeType type, const AnimationMetadata& metadata);

int32_t GetPrepareAnimationTickDuration(StrokeType type, float unscaledFixedDeltaTime,
                                        const AnimationMetadata& metadata);
int32_t GetStrokeTickDuration(StrokeType type, float unscaledFixedDeltaTime, const AnimationMetadata& metadata);
// The time from the start of the swing until the racket hits the ball.
int32_t GetStrokeContactTimeTickDuration(StrokeType type, float unscaledFixedDeltaTime,
                                         const AnimationMetadata& metadata);
// Returns how far the swing animation moves the player, in metres.
float GetStrokeRecoverDistance(StrokeType type, const AnimationMetadata& metadata);

}  // namespace Gameplay::StrokeMetadataUtil
