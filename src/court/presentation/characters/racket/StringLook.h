#pragma once

#include <memory>

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"
#include "stage/rendering/Material.h"

namespace Gameplay {

// The material of a racket string. Add this behaviour to the object that holds the string's visual effects.
struct StringLook final : Platform::Behaviour {
    std::shared_ptr<Platform::Material> material;

    FIELDS(material)
};

}  // namespace Gameplay
