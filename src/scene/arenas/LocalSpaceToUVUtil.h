#pragma once

#include "platform/scene/SceneObject.h"

namespace Utils {

// Replaces the normals of square meshes with the position of their object. Shaders can use this position to turn the
// squares towards the camera, or to move each of them differently.
class LocalSpaceToUVUtil final : public Platform::Behaviour {
public:
    // Processes `object` and all its descendants. If an object's mesh has four vertices, replaces the mesh with a copy
    // that contains the object's position.
    static void ApplyRecursively(const Platform::SceneObject& object);
};

}  // namespace Utils
