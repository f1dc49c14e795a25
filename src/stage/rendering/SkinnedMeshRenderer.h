#pragma once

#include "platform/scene/Ref.h"
#include "stage/rendering/Renderer.h"

namespace Platform {

class SceneObject;

// Draws a mesh that is moved by the bones of a skeleton. Each bone is an object in the scene.
class SkinnedMeshRenderer : public Renderer {
public:
    std::shared_ptr<const Mesh> mesh;
    std::vector<Ref<SceneObject>> bones;  // in the order of the mesh's bind poses
    // A box that contains the mesh in any pose, relative to the position of the first bone.
    Bounds localBounds;

    // Copies the mesh to `target` in its current pose. The copy's vertices are in world space.
    void BakeMesh(Mesh& target);

    std::optional<Bounds> WorldBounds() const override;
    void Draw(DrawList& list, const Camera& camera) override;

private:
    void UpdateBones();

    std::vector<Matrix4x4> boneToWorld, skinToWorld;
    std::vector<int> parents;  // index of each bone's parent in `bones`, or -1
    std::vector<Ref<SceneObject>> parentsOf;
};

}  // namespace Platform
