#pragma once

#include "platform/scene/SceneObject.h"

namespace Utils {

// Stores each object's position in its mesh, in place of the normals, so that shaders can turn square meshes towards
// the camera, or move each of them differently.
class LocalSpaceToUVUtil final : public Platform::Behaviour {
public:
    // Gives a new mesh to each renderer on this object and below it, if the renderer's mesh has four vertices. The new
    // mesh contains the position of the renderer's object.
    static void ApplyRecursively(const Platform::SceneObject& object);
};

}  // namespace Utils
