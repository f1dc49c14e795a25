#include "platform/stage/rendering/Renderer.h"

#include <algorithm>

#include "platform/loop/Engine.h"
#include "platform/stage/Stage.h"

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
