#pragma once

#include "platform/data/Fields.h"
#include "platform/math/AnimationCurve.h"
#include "platform/math/Gradient.h"
#include "platform/scene/Behaviour.h"
#include "stage/objects/AssetFields.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// The look of the ghosts, which are fading copies that a fast movement leaves behind.
class GhostEffectDataAsset final : public Platform::Behaviour {
public:
    static constexpr float ShortestDelay = 0.05f;

    float delay = ShortestDelay;  // seconds between two ghosts
    std::shared_ptr<Platform::Material> material;
    // How many seconds a ghost lives, by its place in the trail: 1 for the first ghost, towards 0 for the last.
    Platform::AnimationCurve duration;
    // The colour over a ghost's life.
    Platform::Gradient gradient;

    FIELDS(delay, material, duration, gradient)
};

}  // namespace Gameplay
