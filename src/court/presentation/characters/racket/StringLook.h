#pragma once

#include <memory>

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"
#include "stage/rendering/Material.h"

namespace Gameplay {

// The material of the racket's strings. Belongs to the object with the effects that the string adds.
struct StringLook final : Platform::Behaviour {
    std::shared_ptr<Platform::Material> material;

    FIELDS(material)
};

}  // namespace Gameplay
