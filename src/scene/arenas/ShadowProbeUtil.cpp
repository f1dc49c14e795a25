#include "scene/arenas/ShadowProbeUtil.h"

#include <algorithm>
#include <array>

#include "stage/Stage.h"
#include "stage/rendering/MeshRenderer.h"

using namespace Platform;

namespace Utils {

namespace {

const ShaderProperty ProbeProjection{"_shadowProbeProjection"};
const ShaderProperty ProbeMap{"_shadowProbeMap"};
const ShaderProperty ProbeParameters{"_shadowProbeParameters"};
constexpr const char* ProbesOn = "SHADOW_PROBES_ON";

struct Size {
    int width, height;
};

// Returns the shadow map's size in pixels. Its longer side is `resolution`.
Size MapSize(Vector3 box, int resolution) {
    const float ratio = std::abs(box.y / box.x), pixels = static_cast<float>(resolution);
    if (ratio <= 1.0f) return {resolution, Mathf::CeilToInt(ratio * pixels)};
    return {Mathf::CeilToInt(pixels / ratio), resolution};
}

}  // namespace

ShadowProbeUtil::Transformation ShadowProbeUtil::GetBestFitDirectionAlignedBox(const Matrix4x4& targetBox,
                                                                               Vector3 direction) {
    const Vector3 forward = direction.Normalized();
    const Vector3 center = targetBox.MultiplyPoint3x4({});
    std::array<Vector3, 8> corners;
    std::array<float, 8> distances;
    for (size_t i = 0; i < corners.size(); ++i) {
        const Vector3 corner{i & 1 ? 0.5f : -0.5f, i & 2 ? 0.5f : -0.5f, i & 4 ? 0.5f : -0.5f};
        corners[i] = targetBox.MultiplyPoint3x4(corner) - center;
        distances[i] = Dot(forward, corners[i]);
        corners[i] -= forward * distances[i];  // project the corner onto a plane that faces the light
    }
    const auto near = static_cast<size_t>(std::ranges::min_element(distances) - distances.begin());
    const auto far = static_cast<size_t>(std::ranges::max_element(distances) - distances.begin());
    const float halfDepth = distances[far];

    // Align the box with an edge of the target's outline, as seen from the light, so that the box fits tightly. Edges
    // at the nearest or the farthest corner aren't part of the outline.
    constexpr std::array<size_t, 6> OtherEnd = {1, 3, 0, 7, 5, 1};
    Vector3 up;
    float halfWidth = 0.0f, halfHeight = 0.0f;
    for (size_t i = 0; i < OtherEnd.size(); ++i) {
        const size_t other = OtherEnd[i];
        if (i == near || i == far || other == near || other == far) continue;
        const Vector3 edge = corners[other] - corners[i];
        const float length = Dot(edge, edge);
        const Vector3 across = length > 0.0f ? corners[i] - edge * (Dot(corners[i], edge) / length) : corners[i];
        up = edge.Normalized();
        halfWidth = across.Magnitude();
        halfHeight = 0.0f;
        for (const Vector3 corner : corners) halfHeight = std::max(halfHeight, Dot(up, corner));
    }
    return {center, Quaternion::LookRotation(forward, up), {halfWidth, halfHeight, std::abs(halfDepth)}};
}

Camera& ShadowProbeUtil::GetShadowCamera(const Transformation& frustum) {
    SceneObject& object = GetEngine().scenes.Create("ShadowCamera");
    object.transform.localPosition = frustum.position - frustum.rotation * Vector3::Forward * frustum.scale.z;
    object.transform.localRotation = frustum.rotation;
    auto& camera = object.Add<Camera>();
    camera.SetEnabled(false);  // disabled, because it draws only when Render is called
    camera.projection = Matrix4x4::Orthographic(frustum.scale.x, frustum.scale.y, 0.0f, 2.0f * frustum.scale.z);
    camera.cullingMask = cullingMask;
    camera.background = Color::White;
    return camera;
}

void ShadowProbeUtil::BakeShadowMap() {
    Stage* stage = Stage::Of(GetEngine());
    if (!sun || !stage) return;
    const Transformation frustum =
        GetBestFitDirectionAlignedBox(LocalToWorld(Object().transform), sun->Object().transform.Forward());
    const auto [width, height] = MapSize(frustum.scale, resolution);
    DisableShadowProbe();
    // If the box is flat and parallel to the light, there is no area that can be drawn.
    if (width <= 0 || height <= 0 || frustum.scale.z <= 0.0f) return;

    Rendering& rendering = stage->rendering;
    inverseDepth = 1.0f / frustum.scale.z;
    shadowMap = rendering.GetTemporary(width, height, RenderTexture::Depth::Buffer, Texture::Filter::Point);
    Camera& camera = GetShadowCamera(frustum);
    camera.target = shadowMap;
    camera.replacement = stage->assets.CreateMaterial("DepthBake");
    camera.Render();
    rendering.Globals().Set(ProbeProjection, camera.Projection() * camera.WorldToCamera());
    rendering.Globals().Set(ProbeMap, std::shared_ptr<const Texture>(shadowMap));
    rendering.SetGlobalKeyword(ProbesOn, true);
    UploadShadowParams();
    camera.Object().DestroyNow();
}

Task<> ShadowProbeUtil::KeepShadowMap() {
    constexpr double Seconds = 5.0;
    while (true) {
        BakeShadowMap();
        co_await GetEngine().Seconds(Seconds);
    }
}

void ShadowProbeUtil::UploadShadowParams() {
    if (Stage* stage = Stage::Of(GetEngine())) {
        stage->rendering.Globals().Set(ProbeParameters,
                                       Vector4{bias * inverseDepth, (bias + smoothness) * inverseDepth, 0.0f, 0.0f});
    }
}

void ShadowProbeUtil::DisableShadowProbe() {
    if (!shadowMap) return;
    if (Stage* stage = Stage::Of(GetEngine())) {
        stage->rendering.Globals().Remove(ProbeMap);
        stage->rendering.SetGlobalKeyword(ProbesOn, false);
    }
    shadowMap.reset();
}

}  // namespace Utils
