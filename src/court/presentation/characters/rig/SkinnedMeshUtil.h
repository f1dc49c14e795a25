#pragma once

#include <functional>
#include <map>
#include <string>

#include "stage/rendering/SkinnedMeshRenderer.h"

// Puts clothes on a skeleton that is there already.
namespace Gameplay::SkinnedMeshUtil {

using BoneMap = std::map<std::string, Platform::Ref<Platform::SceneObject>, std::less<>>;

// Moves all skinned meshes of the source below a new object of its name, which is returned, and destroys the
// source with its own bones.
Platform::SceneObject& AttachSkinnedMeshesToSkeleton(Platform::SceneObject& source, const BoneMap& skeleton,
                                                     Platform::SceneObject& parent);
// By the names of the bones. What hangs on one that the skeleton lacks follows its root.
Platform::SceneObject& AttachSkinnedMeshToSkeleton(Platform::SkinnedMeshRenderer& renderer, const BoneMap& skeleton);
// So that the mesh is drawn whenever the other one is.
void SetSkinnedMeshBoundsFromReference(Platform::SkinnedMeshRenderer& renderer,
                                       const Platform::SkinnedMeshRenderer& reference);

}  // namespace Gameplay::SkinnedMeshUtil
