#pragma once

#include "platform/scene/SceneObject.h"

namespace Utils {

// Marks a part of an arena whose square meshes need to know their object's position in the world, because their shaders
// turn them to the camera or move each one differently. The position is stored in place of the normals, which these
// meshes don't need.
class LocalSpaceToUVUtil final : public Platform::Behaviour {
public:
    // Stores the positions in a new mesh for each renderer with a mesh of four vertices, on this object and below it.
    static void ApplyRecursively(const Platform::SceneObject& object);
};

}  // namespace Utils
