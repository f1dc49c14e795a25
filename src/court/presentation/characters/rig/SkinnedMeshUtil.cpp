#include "court/presentation/characters/rig/SkinnedMeshUtil.h"

#include "core/logging/Logger.h"
#include "court/presentation/characters/CharacterDefinition.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay::SkinnedMeshUtil {

using Platform::SceneObject;
using Platform::SkinnedMeshRenderer;

SceneObject& AttachSkinnedMeshesToSkeleton(SceneObject& source, const BoneMap& skeleton, SceneObject& parent) {
    SceneObject& holder = parent.CreateChild(source.name);
    holder.layer = parent.layer;
    std::vector<SkinnedMeshRenderer*> renderers;
    source.CollectInChildren(renderers, true);
    for (SkinnedMeshRenderer* renderer : renderers) {
        renderer->Object().SetParent(holder);
        renderer->Object().layer = parent.layer;
        AttachSkinnedMeshToSkeleton(*renderer, skeleton);
    }
    source.Destroy();
    return holder;
}

SceneObject& AttachSkinnedMeshToSkeleton(SkinnedMeshRenderer& renderer, const BoneMap& skeleton) {
    for (Platform::Ref<SceneObject>& bone : renderer.bones) {
        if (!bone) continue;
        auto found = skeleton.find(bone->name);
        if (found == skeleton.end()) {
            Logger::LogError("{Mesh} needs bone {Bone}, which the skeleton lacks", renderer.Object().name, bone->name);
            found = skeleton.find(Skeleton::CharacterDefinition::Torso::Hips);
        }
        if (found != skeleton.end()) bone = found->second;
    }
    return renderer.Object();
}

void SetSkinnedMeshBoundsFromReference(SkinnedMeshRenderer& renderer, const SkinnedMeshRenderer& reference) {
    renderer.localBounds = reference.localBounds;
}

}  // namespace Gameplay::SkinnedMeshUtil
