#pragma once

#include <vector>

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"
#include "platform/math/Vector3.h"

namespace Arenas {

// The animations of the spectators. Read from assets/animations/AudienceSheet.json, where the clips are in the order of
// AudienceAnimationType. The shader "Crowd" plays them.
struct AnimationSheet {
    struct TextureAnimationClip {
        double start = 0.0;       // where the clip starts in the sheet, from 0 to 1
        double duration = 1.0;    // in seconds
        double resolution = 0.0;  // the clip's length, in frames

        FIELDS(start, duration, resolution)
    };

    int32_t vertexCount = 0;
    double frameCount = 1.0;
    Platform::Vector3 minBound, maxBound;
    int32_t iterations = 0;
    std::vector<TextureAnimationClip> animations;

    FIELDS(frameCount, animations)
};

}  // namespace Arenas
