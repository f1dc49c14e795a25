#pragma once

#include "platform/data/Fields.h"
#include "platform/math/AnimationCurve.h"
#include "platform/math/Gradient.h"
#include "platform/scene/Behaviour.h"
#include "stage/objects/AssetFields.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// What the ghosts behind a fast movement look like.
class GhostEffectDataAsset final : public Platform::Behaviour {
public:
    static constexpr float ShortestDelay = 0.05f;

    float delay = ShortestDelay;  // seconds between two of them
    std::shared_ptr<Platform::Material> material;
    Platform::AnimationCurve duration;  // seconds that one lives: at 1 the first, towards 0 the last of a train
    Platform::Gradient gradient;        // over its life

    FIELDS(delay, material, duration, gradient)
};

}  // namespace Gameplay
