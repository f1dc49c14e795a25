#pragma once

#include "platform/scene/SceneObject.h"

namespace Utils {

// Lets shaders turn square meshes towards the camera, or move each of them differently. For this, the shaders need the
// position of each object. It is stored in the object's mesh, in place of the normals.
class LocalSpaceToUVUtil final : public Platform::Behaviour {
public:
    // Changes all renderers on this object and below it whose mesh has four vertices. Each of them gets a new mesh that
    // contains the object's position.
    static void ApplyRecursively(const Platform::SceneObject& object);
};

}  // namespace Utils
