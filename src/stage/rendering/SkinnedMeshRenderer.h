#pragma once

#include "platform/scene/Ref.h"
#include "stage/rendering/Renderer.h"

namespace Platform {

class SceneObject;

// Shows a mesh that bends with the bones of a skeleton, which are objects of the scene.
class SkinnedMeshRenderer : public Renderer {
public:
    std::shared_ptr<const Mesh> mesh;
    std::vector<Ref<SceneObject>> bones;  // in the order of the mesh's bind poses
    // Reaches as far as the mesh does in any pose, around the first bone.
    Bounds localBounds;

    // The mesh as it stands now, in the world's space.
    void BakeMesh(Mesh& target);

    std::optional<Bounds> WorldBounds() const override;
    void Draw(DrawList& list, const Camera& camera) override;

private:
    void UpdateBones();

    std::vector<Matrix4x4> boneToWorld, skinToWorld;
    std::vector<int> parents;  // of each bone among the bones; -1 for none
    std::vector<Ref<SceneObject>> parentsOf;
};

}  // namespace Platform
