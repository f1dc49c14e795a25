#include "scene/arenas/StaticBatch.h"

#include <algorithm>

#include "platform/scene/SceneObject.h"
#include "stage/rendering/Camera.h"
#include "stage/rendering/Frustum.h"
#include "stage/rendering/MeshRenderer.h"

using namespace Platform;

namespace Utils {

namespace {

// Returns true if the object can be drawn together with others. This excludes transparent objects, which must be sorted
// by distance, and objects that need a draw call of their own, for example because their parts have different
// materials.
bool IsMergeable(const MeshRenderer& renderer) {
    const auto solid = [](const auto& material) { return material && material->queue < RenderQueue::Transparent; };
    return renderer.IsRunning() && renderer.mesh && renderer.mesh->PartCount() == 1 && renderer.mesh->skin.empty() &&
           renderer.values.Empty() && std::ranges::all_of(renderer.materials, solid);
}

bool LookAlike(const MeshRenderer& a, const MeshRenderer& b) {
    return a.materials == b.materials && a.sortingOrder == b.sortingOrder && a.Object().layer == b.Object().layer;
}

}  // namespace

void StaticBatch::Combine(std::span<SceneObject* const> objects, SceneObject& root) {
    std::vector<MeshRenderer*> waiting;
    for (const SceneObject* object : objects) {
        auto* renderer = object->Get<MeshRenderer>();
        if (renderer && IsMergeable(*renderer)) waiting.push_back(renderer);
    }
    while (!waiting.empty()) {
        const MeshRenderer& first = *waiting.front();
        const auto others =
            std::ranges::stable_partition(waiting, [&](auto* other) { return LookAlike(*other, first); });
        const std::vector<MeshRenderer*> alike(waiting.begin(), others.begin());
        waiting.erase(waiting.begin(), others.begin());
        if (alike.size() < 2) continue;

        SceneObject& place = root.CreateChild("StaticBatch");
        place.layer = first.Object().layer;
        auto& batch = place.Add<StaticBatch>();
        batch.materials = first.materials;
        batch.sortingOrder = first.sortingOrder;
        for (MeshRenderer* renderer : alike) {
            batch.Add(renderer->Object(), *renderer->mesh);
            renderer->SetEnabled(false);
        }
        batch.mesh.Changed();
    }
}

void StaticBatch::Add(SceneObject& object, const Mesh& source) {
    const Matrix4x4 toBatch = LocalToWorld(Object().transform).Inverse() * LocalToWorld(object.transform);
    const auto firstVertex = static_cast<uint32_t>(mesh.vertices.size());
    const auto firstIndex = static_cast<uint32_t>(mesh.indices.size());
    for (Vertex vertex : source.vertices) {
        vertex.position = toBatch.MultiplyPoint3x4(vertex.position);
        vertex.normal = toBatch.MultiplyVector(vertex.normal).Normalized();
        mesh.vertices.push_back(vertex);
    }
    for (const uint32_t index : source.indices) mesh.indices.push_back(firstVertex + index);
    pieces.push_back(
        {&object, source.bounds.Transformed(toBatch), {firstIndex, static_cast<uint32_t>(source.indices.size())}});
}

std::optional<Bounds> StaticBatch::WorldBounds() const {
    return mesh.bounds.Transformed(LocalToWorld(Object().transform));
}

void StaticBatch::Draw(DrawList& list, const Camera& camera) {
    const Matrix4x4 toWorld = LocalToWorld(Object().transform);
    const Frustum frustum(camera.Projection() * camera.WorldToCamera() * toWorld);
    // Combine visible pieces into one draw call if they are next to each other in the mesh.
    seen.clear();
    for (const Piece& piece : pieces) {
        if (!piece.object || !piece.object->IsActiveInHierarchy() || !frustum.Sees(piece.bounds)) continue;
        if (!seen.empty() && seen.back().firstIndex + seen.back().indexCount == piece.part.firstIndex) {
            seen.back().indexCount += piece.part.indexCount;
        } else {
            seen.push_back(piece.part);
        }
    }
    for (const auto& material : materials) {
        for (const Mesh::Part& part : seen) {
            DrawCall call;
            call.mesh = &mesh;
            call.part = part;
            call.material = material.get();
            call.values = &values;
            call.objectToWorld = toWorld;
            call.order = sortingOrder;
            list.Add(call);
        }
    }
}

}  // namespace Utils
