#include "stage/rendering/LineRenderer.h"

#include <algorithm>
#include <cmath>

#include "platform/loop/Engine.h"
#include "stage/rendering/Camera.h"

namespace Platform {

namespace {

// Returns the trail's width at a point of this age, as a fraction of its normal width. The trail gets thin at both
// ends.
float WidthAtAge(float age, float newest, float oldest) {
    constexpr float End = 0.3f;
    const float inwards = Mathf::Clamp01(std::min(age - newest, oldest - age) / End);
    return std::sqrt(inwards * (2.0f - inwards));
}

// Returns a point on a smooth curve from `from` (t = 0) to `to` (t = 1). `before` and `after` are the neighbouring
// points, which the curve bends towards.
Vector3 OnCurve(Vector3 before, Vector3 from, Vector3 to, Vector3 after, float t) {
    const float t2 = t * t, t3 = t2 * t;
    return from * (2.0f * t3 - 3.0f * t2 + 1.0f) + (to - before) * (0.5f * (t3 - 2.0f * t2 + t)) +
           to * (3.0f * t2 - 2.0f * t3) + (after - from) * (0.5f * (t3 - t2));
}

}  // namespace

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
    // If an object moves farther than this in one frame, it was teleported, like the ball before each serve. In that
    // case, start a new trail.
    constexpr float Leap = 12.0f;
    if (emitting && !trail.empty() && Distance(trail.back().position, position) > Leap) trail.clear();
    if (emitting && (trail.empty() || Distance(trail.back().position, position) >= minVertexDistance)) {
        trail.push_back({position, now});
    }
}

void TrailRenderer::EndHere() {
    emitting = false;
    const Vector3 end = Object().transform.Position();
    while (trail.size() > 1 && Distance(trail[trail.size() - 2].position, end) < Distance(trail.back().position, end)) {
        trail.pop_back();
    }
}

void TrailRenderer::Draw(DrawList& list, const Camera& camera) {
    constexpr int Steps = 8;  // draws a smooth curve even if a fast object leaves few points
    points.clear();
    const double now = GetEngine().time.time;
    const auto ageOf = [&](double born) {
        return time > 0.0f ? Mathf::Clamp01(static_cast<float>(now - born) / time) : 1.0f;
    };
    // Extend the trail to where the object is now. OnLateFrame doesn't add that point if it is too close to the
    // previous one.
    const bool reachesObject = emitting && !trail.empty();
    if (reachesObject) trail.push_back({Object().transform.Position(), now});
    const float newest = trail.empty() ? 0.0f : ageOf(trail.back().born);
    const float oldest = trail.empty() ? 1.0f : ageOf(trail[0].born);
    const auto add = [&](Vector3 position, double born) {
        const float age = ageOf(born);
        const float width = Mathf::Lerp(startWidth, endWidth, age) * WidthAtAge(age, newest, oldest);
        points.push_back({position, width, color.Evaluate(age), age});
    };
    if (!trail.empty()) add(trail[0].position, trail[0].born);
    for (size_t i = 1; i < trail.size(); ++i) {
        const Point &from = trail[i - 1], &to = trail[i];
        const Vector3 before = trail[i > 1 ? i - 2 : 0].position;
        const Vector3 after = trail[std::min(i + 1, trail.size() - 1)].position;
        for (int step = 1; step <= Steps; ++step) {
            const float t = static_cast<float>(step) / Steps;
            add(OnCurve(before, from.position, to.position, after, t), from.born + (to.born - from.born) * t);
        }
    }
    if (reachesObject) trail.pop_back();
    BuildRibbon(mesh, points, camera.Object().transform.Position());
    if (!mesh.indices.empty()) DrawMesh(list, mesh, {});
}

}  // namespace Platform
