#pragma once

#include "platform/scene/SceneObject.h"

namespace Utils {

// Stores each object's position in its mesh, in place of the normals, so that shaders can turn square meshes towards
// the camera, or move each of them differently.
class LocalSpaceToUVUtil final : public Platform::Behaviour {
public:
    // Changes all renderers on this object and below it whose mesh has four vertices. Each of them gets a new mesh that
    // contains the object's position.
    static void ApplyRecursively(const Platform::SceneObject& object);
};

}  // namespace Utils
