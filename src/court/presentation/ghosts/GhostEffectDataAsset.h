#pragma once

#include "platform/data/Fields.h"
#include "platform/math/AnimationCurve.h"
#include "platform/math/Gradient.h"
#include "platform/scene/Behaviour.h"
#include "stage/objects/AssetFields.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// The look of "ghosts": the fading copies that a fast object leaves behind.
class GhostEffectDataAsset final : public Platform::Behaviour {
public:
    static constexpr float ShortestDelay = 0.05f;

    float delay = ShortestDelay;  // in seconds, between two ghosts
    std::shared_ptr<Platform::Material> material;
    // How many seconds a ghost lasts, depending on its place in the trail: 1 is the first ghost, and values close to 0
    // are the last ones.
    Platform::AnimationCurve duration;
    // A ghost's colour, from its appearance (0) to its end (1).
    Platform::Gradient gradient;

    FIELDS(delay, material, duration, gradient)
};

}  // namespace Gameplay
