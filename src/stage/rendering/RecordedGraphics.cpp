#include "stage/rendering/RecordedGraphics.h"

namespace Platform {

void RecordedGraphics::BeginPass(const RenderPass& pass) {
    drawing.push_back({pass.target ? pass.target->name : "", pass.viewport, pass.clear, {}});
}

void RecordedGraphics::Draw(const DrawCall& call, const GlobalValues&) {
    drawing.back().calls.push_back({.mesh = call.mesh->name,
                                    .material = call.material->name,
                                    .shader = call.material->shader->name,
                                    .position = call.objectToWorld.MultiplyPoint3x4({}),
                                    .triangles = call.part.indexCount / 3,
                                    .order = call.order,
                                    .clip = call.clip,
                                    .skinned = !call.bones.empty(),
                                    .values = call.values ? *call.values : ShaderValues{},
                                    .light = call.light ? *call.light : ShaderValues{}});
}

void RecordedGraphics::Present() {
    frame = std::move(drawing);
    drawing.clear();
}

}  // namespace Platform
