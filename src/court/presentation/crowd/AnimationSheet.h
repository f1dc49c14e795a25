#pragma once

#include <vector>

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"
#include "platform/math/Vector3.h"

namespace Arenas {

// What spectators can do, as the shader "Crowd" plays it: animations/Audience.json. The clips are in the order of
// AudienceAnimationType.
struct AnimationSheet {
    struct TextureAnimationClip {
        double start = 0.0;       // as a share of the sheet
        double duration = 1.0;    // seconds
        double resolution = 0.0;  // frames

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
