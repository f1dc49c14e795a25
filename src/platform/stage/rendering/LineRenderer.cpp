#include "platform/stage/rendering/LineRenderer.h"

#include "platform/loop/Engine.h"
#include "platform/stage/rendering/Camera.h"

namespace Platform {

void LineRenderer::Draw(DrawList& list, const Camera& camera) {
    points.clear();
    for (size_t i = 0; i < positions.size(); ++i) {
        const float share =
            positions.size() > 1 ? static_cast<float>(i) / static_cast<float>(positions.size() - 1) : 0.0f;
        const Vector3 place = useWorldSpace ? positions[i] : Object().transform.ToWorld(positions[i]);
        points.push_back({place, Mathf::Lerp(startWidth, endWidth, share), color.Evaluate(share), share});
    }
    BuildRibbon(mesh, points, camera.Object().transform.Position());
    if (!mesh.indices.empty()) DrawMesh(list, mesh, {});
}

void TrailRenderer::OnLateFrame() {
    const double now = GetEngine().time.time;
    std::erase_if(trail, [&](const Point& point) { return now - point.born > time; });
    const Vector3 position = Object().transform.Position();
    if (emitting && (trail.empty() || Distance(trail.back().position, position) >= minVertexDistance)) {
        trail.push_back({position, now});
    }
}

void TrailRenderer::Draw(DrawList& list, const Camera& camera) {
    points.clear();
    const double now = GetEngine().time.time;
    const auto add = [&](Vector3 position, double born) {
        const float age = time > 0.0f ? Mathf::Clamp01(static_cast<float>(now - born) / time) : 1.0f;
        points.push_back({position, Mathf::Lerp(startWidth, endWidth, age), color.Evaluate(age), age});
    };
    for (const Point& point : trail) add(point.position, point.born);
    if (emitting && !trail.empty()) add(Object().transform.Position(), now);
    BuildRibbon(mesh, points, camera.Object().transform.Position());
    if (!mesh.indices.empty()) DrawMesh(list, mesh, {});
}

}  // namespace Platform
