#include "stage/rendering/SkinnedMeshRenderer.h"

#include <algorithm>

#include "platform/scene/SceneObject.h"
#include "stage/rendering/MeshRenderer.h"

namespace Platform {

// Calculates the matrices of all bones. If a bone's parent comes before it in the list, reuses the matrix of the
// parent, which is faster.
void SkinnedMeshRenderer::UpdateBones() {
    if (parentsOf != bones) {
        parentsOf = bones;
        parents.clear();
        for (size_t i = 0; i < bones.size(); ++i) {
            const SceneObject* parent = bones[i] ? bones[i]->Parent() : nullptr;
            const auto end = bones.begin() + static_cast<ptrdiff_t>(i);
            const auto at = std::find(bones.begin(), end, parent);
            parents.push_back(at == end || !parent ? -1 : static_cast<int>(at - bones.begin()));
        }
    }
    boneToWorld.resize(bones.size());
    skinToWorld.resize(bones.size());
    for (size_t i = 0; i < bones.size(); ++i) {
        if (bones[i]) {
            const Transform& bone = bones[i]->transform;
            boneToWorld[i] = parents[i] < 0
                                 ? LocalToWorld(bone)
                                 : boneToWorld[static_cast<size_t>(parents[i])] *
                                       Matrix4x4::TRS(bone.localPosition, bone.localRotation, bone.localScale);
        }
        skinToWorld[i] = i < mesh->bindPoses.size() ? boneToWorld[i] * mesh->bindPoses[i] : boneToWorld[i];
    }
}

std::optional<Bounds> SkinnedMeshRenderer::WorldBounds() const {
    if (!mesh || bones.empty() || !bones[0]) return Bounds{};
    Bounds bounds = localBounds;
    bounds.center += bones[0]->transform.Position();
    return bounds;
}

void SkinnedMeshRenderer::Draw(DrawList& list, const Camera&) {
    if (!mesh || bones.empty()) return;
    UpdateBones();
    DrawMesh(list, *mesh, skinToWorld[0], skinToWorld);
}

void SkinnedMeshRenderer::BakeMesh(Mesh& target) {
    UpdateBones();
    target.vertices = mesh->vertices;
    target.indices = mesh->indices;
    target.parts = mesh->parts;
    for (size_t i = 0; i < target.vertices.size(); ++i) {
        Vector3 position, normal;
        for (size_t j = 0; j < 4; ++j) {
            const float weight = mesh->skin[i].weights[j] / 255.0f;
            if (weight == 0.0f) continue;
            const Matrix4x4& bone = skinToWorld[mesh->skin[i].bones[j]];
            position += weight * bone.MultiplyPoint3x4(mesh->vertices[i].position);
            normal += weight * bone.MultiplyVector(mesh->vertices[i].normal);
        }
        target.vertices[i].position = position;
        target.vertices[i].normal = normal.Normalized();
    }
    target.Changed();
}

}  // namespace Platform
