#include "scene/arenas/BlinkLightsUtil.h"

#include <algorithm>

#include "core/util/RandomChoice.h"
#include "stage/Stage.h"

using namespace Platform;

namespace Utils {

void BlinkLightsUtil::CreateLights() {
    const SceneObject* parent = Object().Parent();
    const auto* surface = parent ? parent->Get<MeshRenderer>() : nullptr;
    if (!surface || !surface->mesh || surface->mesh->indices.size() < 3 || colors.empty()) return;
    Transform& transform = Object().transform;
    transform.localPosition = {};
    transform.localRotation = {};
    transform.localScale = Vector3::One;
    UpdateMesh(ChoosePoints(*surface->mesh, parent->transform.Scale()));
    UpdatePattern();
}

std::vector<Vector3> BlinkLightsUtil::ChoosePoints(const Mesh& surface, Vector3 scale) {
    const auto corner = [&](size_t triangle, size_t i) {
        return surface.vertices[surface.indices[3 * triangle + i]].position;
    };
    const auto normal = [&](size_t triangle) {
        const Vector3 a = corner(triangle, 0);
        return Cross(corner(triangle, 1) - a, corner(triangle, 2) - a);
    };
    std::vector<float> areas;  // for each triangle, the total area up to and including it
    float totalArea = 0.0f;
    for (size_t i = 0; i < surface.indices.size() / 3; ++i) areas.push_back(totalArea += normal(i).Magnitude() / 2.0f);

    std::mt19937& random = GetEngine().random;
    std::vector<Vector3> points;
    for (int i = 0; i < numLights; ++i) {
        const auto chosen = std::ranges::lower_bound(areas, RandomRange(random, 0.0f, totalArea));
        const auto triangle = static_cast<size_t>(std::min(chosen, areas.end() - 1) - areas.begin());
        // Pick a random point in the triangle. The square root makes all points equally likely.
        const float u = RandomRange(random, 0.0f, 1.0f), s = std::sqrt(RandomRange(random, 0.0f, 1.0f));
        const Vector3 onSurface =
            corner(triangle, 0) * (1.0f - s) + (corner(triangle, 1) * (1.0f - u) + corner(triangle, 2) * u) * s;
        const Vector3 up = normal(triangle).Normalized();
        points.push_back(onSurface + Vector3{up.x / scale.x, up.y / scale.y, up.z / scale.z} * offset);
    }
    return points;
}

void BlinkLightsUtil::UpdateMesh(std::span<const Vector3> points) {
    std::mt19937& random = GetEngine().random;
    auto mesh = std::make_shared<Mesh>("BlinkLights");
    const auto groups = static_cast<float>(blinkGroups);
    for (const Vector3 point : points) {
        const int color = RandomRange(random, 0, static_cast<int>(colors.size()));
        const float group = std::nearbyint(RandomRange(random, 0.0f, 1.0f) * groups);
        // The shader uses the alpha to decide when the light blinks. The alpha depends on the light's random group and
        // on its colour, so that lights with different groups or colours blink at different times.
        const float share = static_cast<float>(color) / static_cast<float>(colors.size());
        const Color32 tint = colors[static_cast<size_t>(color)].WithAlpha((group + share) / groups);
        const auto first = static_cast<uint32_t>(mesh->vertices.size());
        for (const Vector2 corner : {Vector2{0, 0}, {1, 0}, {0, 1}, {1, 1}}) {
            mesh->vertices.push_back({.position = point, .uv = corner, .color = tint});
        }
        for (const uint32_t i : {3u, 0u, 2u, 3u, 1u, 0u}) mesh->indices.push_back(first + i);
    }
    mesh->Changed();
    Object().Get<MeshRenderer>()->mesh = std::move(mesh);
}

void BlinkLightsUtil::UpdatePattern() {
    constexpr int Moments = 64;
    std::vector<float> pattern(Moments);
    for (float& on : pattern) on = RandomRange(GetEngine().random, 0, 4) == 3 ? 1.0f : 0.0f;
    if (Stage* stage = Stage::Of(GetEngine())) stage->rendering.Globals().Set("_BlinkPattern", std::move(pattern));
}

}  // namespace Utils
