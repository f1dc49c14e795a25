#pragma once

#include <cstdint>

#include "gameplay/simulation/strokes/AnimationMetadata.h"

// How long a stroke's animations take, in steps of the match.
namespace Gameplay::StrokeMetadataUtil {

// An animation for every type: when the character has none, the answer is a short one and an error is logged.
const PrepareAnimationInfo& GetAnimatorPrepareType(StrokeType type, const AnimationMetadata& metadata);
const SwingAnimationInfo& GetAnimatorSwingType(StrokeType type, const AnimationMetadata& metadata);

int32_t GetPrepareAnimationTickDuration(StrokeType type, float unscaledFixedDeltaTime,
                                        const AnimationMetadata& metadata);
int32_t GetStrokeTickDuration(StrokeType type, float unscaledFixedDeltaTime, const AnimationMetadata& metadata);
// From the start of the swing to the contact.
int32_t GetStrokeContactTimeTickDuration(StrokeType type, float unscaledFixedDeltaTime,
                                         const AnimationMetadata& metadata);
// How far the player drifts in metres.
float GetStrokeRecoverDistance(StrokeType type, const AnimationMetadata& metadata);

}  // namespace Gameplay::StrokeMetadataUtil
