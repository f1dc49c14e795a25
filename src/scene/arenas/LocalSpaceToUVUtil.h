#pragma once

#include "platform/scene/SceneObject.h"

namespace Utils {

// Stores the position of each object in its own mesh, for square meshes whose shaders turn them towards the camera or
// move each one differently. The position replaces the normals, which these meshes don't need.
class LocalSpaceToUVUtil final : public Platform::Behaviour {
public:
    // Finds all renderers on this object and below it whose mesh has four vertices. Gives each of them a new mesh that
    // contains the object's position.
    static void ApplyRecursively(const Platform::SceneObject& object);
};

}  // namespace Utils
