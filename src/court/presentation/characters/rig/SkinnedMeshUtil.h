#pragma once

#include <functional>
#include <map>
#include <string>

#include "stage/rendering/SkinnedMeshRenderer.h"

// Attaches clothes to an existing skeleton.
namespace Gameplay::SkinnedMeshUtil {

using BoneMap = std::map<std::string, Platform::Ref<Platform::SceneObject>, std::less<>>;

// Moves all skinned meshes of the source to a new child of the parent, and returns this child. Destroys the source and
// its own bones.
Platform::SceneObject& AttachSkinnedMeshesToSkeleton(Platform::SceneObject& source, const BoneMap& skeleton,
                                                     Platform::SceneObject& parent);
// Binds the mesh to the skeleton's bones by name. Bones that the skeleton lacks are replaced by its hips.
Platform::SceneObject& AttachSkinnedMeshToSkeleton(Platform::SkinnedMeshRenderer& renderer, const BoneMap& skeleton);
// Copies the bounds of the reference, so that the mesh is drawn whenever the reference is.
void SetSkinnedMeshBoundsFromReference(Platform::SkinnedMeshRenderer& renderer,
                                       const Platform::SkinnedMeshRenderer& reference);

}  // namespace Gameplay::SkinnedMeshUtil
