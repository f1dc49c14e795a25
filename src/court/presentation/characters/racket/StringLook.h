#pragma once

#include <memory>

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"
#include "stage/rendering/Material.h"

namespace Gameplay {

// On what the string of a racket adds to it: what its cords look like.
struct StringLook final : Platform::Behaviour {
    std::shared_ptr<Platform::Material> material;

    FIELDS(material)
};

}  // namespace Gameplay
