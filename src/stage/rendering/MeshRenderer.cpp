#include "stage/rendering/MeshRenderer.h"

#include "platform/scene/SceneObject.h"

namespace Platform {

Matrix4x4 LocalToWorld(const Transform& transform) {
    const Matrix4x4 local = Matrix4x4::TRS(transform.localPosition, transform.localRotation, transform.localScale);
    const SceneObject* parent = transform.Object().Parent();
    return parent ? LocalToWorld(parent->transform) * local : local;
}

std::optional<Bounds> MeshRenderer::WorldBounds() const {
    return mesh ? mesh->bounds.Transformed(LocalToWorld(Object().transform)) : Bounds{};
}

void MeshRenderer::Draw(DrawList& list, const Camera&) {
    if (mesh) DrawMesh(list, *mesh, LocalToWorld(Object().transform));
}

}  // namespace Platform
