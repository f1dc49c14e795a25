#include "stage/rendering/Renderer.h"

#include <algorithm>

#include "platform/loop/Engine.h"
#include "stage/Stage.h"

namespace Platform {

void Renderer::OnEnabled() {
    if (Stage* stage = Stage::Of(GetEngine())) stage->rendering.Add(*this);
}

void Renderer::OnDisabled() {
    if (Stage* stage = Stage::Of(GetEngine())) stage->rendering.Remove(*this);
}

Material& Renderer::OwnMaterial(size_t index) {
    owned.resize(materials.size());
    if (!owned[index]) {
        materials[index] = std::make_shared<Material>(*materials[index]);
        owned[index] = true;
    }
    return *materials[index];
}

bool Renderer::SetAnimated(std::string_view property, float value) {
    const std::string_view wanted = property == "alpha" ? "_Color.a" : property;
    if (!wanted.starts_with('_')) return false;
    const int part = PartOf(wanted);
    const ShaderProperty shaderProperty(part < 0 ? wanted : wanted.substr(0, wanted.size() - 2));
    if (part < 0) {
        values.Set(shaderProperty, value);
        return true;
    }
    const ShaderValue* before = values.Find(shaderProperty);
    if (!before && !materials.empty() && materials[0]) before = materials[0]->values.Find(shaderProperty);
    const auto* vector = before ? std::get_if<Vector4>(before) : nullptr;
    Vector4 changed = vector ? *vector : Vector4(Color::White);
    float* const parts[] = {&changed.x, &changed.y, &changed.z, &changed.w};
    *parts[part] = value;
    values.Set(shaderProperty, changed);
    return true;
}

void Renderer::DrawMesh(DrawList& list, const Mesh& mesh, const Matrix4x4& objectToWorld,
                        std::span<const Matrix4x4> bones) const {
    for (size_t i = 0; i < materials.size(); ++i) {
        if (!materials[i]) continue;
        DrawCall call;
        call.mesh = &mesh;
        call.part = mesh.GetPart(std::min(i, mesh.PartCount() - 1));
        call.material = materials[i].get();
        call.values = &values;
        call.objectToWorld = objectToWorld;
        call.bones = bones;
        call.order = sortingOrder;
        list.Add(call);
    }
}

}  // namespace Platform
