#pragma once

#include "platform/scene/SceneObject.h"
#include "stage/rendering/Camera.h"
#include "stage/rendering/Light.h"

namespace Utils {

// Renders the shadows of an arena's scenery into a shadow map for all shaders that include "ShadowProbe". Shadows are
// visible only within a box, which is defined by the position, rotation and scale of this behaviour's object.
class ShadowProbeUtil final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Light> sun;
    uint32_t cullingMask = ~0u;  // the layers that cast shadows
    int resolution = 512;        // the number of pixels on the longer side
    float bias = -0.08f;         // how far behind an object its shadow starts, in metres; can be negative
    float smoothness = 0.16f;    // over how many metres the shadow then gets darker

    // Renders the shadow map. Call this again after turning the scenery or the sun. Does nothing if there is no sun.
    void BakeShadowMap();
    void DisableShadowProbe();
    // Call this after changing bias or smoothness.
    void UploadShadowParams();

    const std::shared_ptr<Platform::RenderTexture>& ShadowMap() const { return shadowMap; }

    void OnStart() override { StartRoutine(KeepShadowMap()); }
    void OnDestroyed() override { DisableShadowProbe(); }

    // A rotated box. Its scale is half of its size.
    struct Transformation {
        Platform::Vector3 position;
        Platform::Quaternion rotation;
        Platform::Vector3 scale;
    };
    // Returns a tight box around the target, for the camera that renders the shadows. The box points in the given
    // direction. The target is a unit cube, transformed by the matrix.
    static Transformation GetBestFitDirectionAlignedBox(const Platform::Matrix4x4& targetBox,
                                                        Platform::Vector3 direction);

private:
    // Renders the shadow map, and then again every few seconds. Some graphics drivers lose it while the computer
    // sleeps, and the whole ground would then stay dark.
    Platform::Task<> KeepShadowMap();
    Platform::Camera& GetShadowCamera(const Transformation& frustum);

    std::shared_ptr<Platform::RenderTexture> shadowMap;
    float inverseDepth = 0.0f;
};

}  // namespace Utils
