/*
 * Builds a graphic's mesh only when it is stale: GetMesh fills it, lets the modifiers change it in
 * turn and then measures it.
 */
#include "platform/stage/ui/drawing/Graphic.h"

namespace Platform {

void Graphic::SetColor(Color value) {
    if (value == color) return;
    color = value;
    MarkMesh();
}

void Graphic::SetMaterial(std::shared_ptr<Material> value) {
    material = std::move(value);
    MarkMesh();
}

const std::shared_ptr<const Texture>& Graphic::GetTexture() const {
    static const std::shared_ptr<const Texture> none;
    return none;
}

const UiMesh& Graphic::GetMesh(const Canvas& canvas) {
    if (!IsStale(canvas)) return mesh;
    // The counter is shared between graphics, so no two meshes get the same version.
    static uint64_t latestVersion = 0;
    stale = false;
    mesh.Clear();
    Fill(mesh, canvas);
    for (IMeshModifier* modifier : GetRect().MeshModifiers()) modifier->ModifyMesh(mesh);
    bounds = mesh.Bounds();
    version = ++latestVersion;
    return mesh;
}

}  // namespace Platform
