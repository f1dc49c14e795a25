#include "stage/ui/drawing/Graphic.h"

namespace Platform {

void Graphic::SetColor(Color value) {
    if (value == color) return;
    color = value;
    MarkMesh();
}

void Graphic::SetFlow(const ColorFlow& value) {
    if (value == flow) return;
    flow = value;
    MarkMesh();
}

void Graphic::SetAdditive(bool value) {
    additive = value;
    MarkMesh();
}

ColorFlow Graphic::Colors() const {
    const auto faded = [this](Color layer) { return layer.WithAlpha(layer.a * color.a); };
    return {flow.upper * color, flow.lower * color, faded(flow.light), faded(flow.shade)};
}

bool Graphic::SetAnimated(std::string_view property, float value) {
    Color changed = color;
    float* const parts[] = {&changed.r, &changed.g, &changed.b, &changed.a};
    if (property == "alpha" && !GetRect().GetGroup()) {
        changed.a = value;
    } else if (const int part = PartOf(property); part >= 0 && property.starts_with("color.")) {
        *parts[part] = value;
    } else {
        return false;
    }
    SetColor(changed);
    return true;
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
    static uint64_t latestVersion = 0;
    stale = false;
    mesh.Clear();
    FillBehind(mesh, canvas);
    static UiMesh own;
    own.Clear();
    Fill(own, canvas);
    for (IMeshModifier* modifier : GetRect().MeshModifiers()) {
        modifier->ModifyMesh(own);
        if (modifier->ChangesShape()) modifier->ModifyMesh(mesh);
    }
    mesh.Append(own);
    bounds = mesh.Bounds();
    version = ++latestVersion;
    return mesh;
}

}  // namespace Platform
