#pragma once

#include <functional>
#include <map>
#include <string>

#include "stage/rendering/SkinnedMeshRenderer.h"

// Functions that attach clothes to a character's skeleton.
namespace Gameplay::SkinnedMeshUtil {

using BoneMap = std::map<std::string, Platform::Ref<Platform::SceneObject>, std::less<>>;

// Binds all skinned meshes of `source` to the skeleton, and moves them to a new child of `parent`. Destroys the rest of
// `source`, including its own bones. Returns the new child.
Platform::SceneObject& AttachSkinnedMeshesToSkeleton(Platform::SceneObject& source, const BoneMap& skeleton,
                                                     Platform::SceneObject& parent);
// Binds the mesh to the skeleton's bones by name. If the skeleton lacks a bone, the hips replace it.
Platform::SceneObject& AttachSkinnedMeshToSkeleton(Platform::SkinnedMeshRenderer& renderer, const BoneMap& skeleton);
// Copies the bounding box of `reference`, so that the mesh is drawn whenever `reference` is drawn.
void SetSkinnedMeshBoundsFromReference(Platform::SkinnedMeshRenderer& renderer,
                                       const Platform::SkinnedMeshRenderer& reference);

}  // namespace Gameplay::SkinnedMeshUtil
