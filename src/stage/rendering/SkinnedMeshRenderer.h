#pragma once

#include "platform/scene/Ref.h"
#include "stage/rendering/Renderer.h"

namespace Platform {

class SceneObject;

// Draws a mesh that is deformed by the bones of a skeleton. The bones are objects in the scene.
class SkinnedMeshRenderer : public Renderer {
public:
    std::shared_ptr<const Mesh> mesh;
    std::vector<Ref<SceneObject>> bones;  // in the order of the mesh's bind poses
    // The box around the first bone. It must be large enough for the mesh in any pose.
    Bounds localBounds;

    // Copies the mesh in its current pose to the target, in world space.
    void BakeMesh(Mesh& target);

    std::optional<Bounds> WorldBounds() const override;
    void Draw(DrawList& list, const Camera& camera) override;

private:
    void UpdateBones();

    std::vector<Matrix4x4> boneToWorld, skinToWorld;
    std::vector<int> parents;  // the index of each bone's parent in `bones`, or -1
    std::vector<Ref<SceneObject>> parentsOf;
};

}  // namespace Platform
