#pragma once

#include "platform/data/Fields.h"
#include "platform/math/AnimationCurve.h"
#include "platform/math/Gradient.h"
#include "platform/scene/Behaviour.h"
#include "stage/objects/AssetFields.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// The look of a ghost effect: the fading copies ("ghosts") that a fast object leaves behind.
class GhostEffectDataAsset final : public Platform::Behaviour {
public:
    static constexpr float ShortestDelay = 0.05f;

    float delay = ShortestDelay;  // in seconds, between two ghosts
    std::shared_ptr<Platform::Material> material;
    // Maps a ghost's place in the trail to its lifetime in seconds. The place is 1 for the ghost that appears first,
    // and close to 0 for the last ones.
    Platform::AnimationCurve duration;
    // A ghost's colour, from its appearance (0) to its end (1).
    Platform::Gradient gradient;

    FIELDS(delay, material, duration, gradient)
};

}  // namespace Gameplay
