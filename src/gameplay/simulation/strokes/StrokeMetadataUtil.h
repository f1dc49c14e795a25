#pragma once

#include <cstdint>

#include "gameplay/simulation/strokes/AnimationMetadata.h"

// Functions that return the durations of a stroke's animations in ticks, and how far these animations move the player.
namespace Gameplay::StrokeMetadataUtil {

// The next two functions return the character's animation for the stroke. If there is none, they log an error and
// return a short default.
const PrepareAnimationInfo& GetAnimatorPrepareType(StrokeType type, const AnimationMetadata& metadata);
const SwingAnimationInfo& GetAnimatorSwingType(StrokeType type, const AnimationMetadata& metadata);

int32_t GetPrepareAnimationTickDuration(StrokeType type, float unscaledFixedDeltaTime,
                                        const AnimationMetadata& metadata);
int32_t GetStrokeTickDuration(StrokeType type, float unscaledFixedDeltaTime, const AnimationMetadata& metadata);
// Returns the number of ticks from the start of the swing until the racket hits the ball.
int32_t GetStrokeContactTimeTickDuration(StrokeType type, float unscaledFixedDeltaTime,
                                         const AnimationMetadata& metadata);
// Returns how far the swing animation moves the player, in metres.
float GetStrokeRecoverDistance(StrokeType type, const AnimationMetadata& metadata);

}  // namespace Gameplay::StrokeMetadataUtil
