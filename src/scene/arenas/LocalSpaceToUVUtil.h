#pragma once

#include "platform/scene/SceneObject.h"

namespace Utils {

// Marks a branch of an arena whose squares are to know where they stand, for shaders that turn them to the
// camera or move each in its own way. Such squares have no use for normals, which hold their object's place
// in the world instead.
class LocalSpaceToUVUtil final : public Platform::Behaviour {
public:
    // Gives every mesh of four vertices, here and below, to its renderer as a mesh of its own.
    static void ApplyRecursively(const Platform::SceneObject& object);
};

}  // namespace Utils
