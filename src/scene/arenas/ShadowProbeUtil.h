#pragma once

#include "platform/scene/SceneObject.h"
#include "stage/rendering/Camera.h"
#include "stage/rendering/Light.h"

namespace Utils {

// Renders the shadows of an arena's scenery once, into a shadow map for shaders that include "ShadowProbe". The
// position, rotation and scale of its object define the box (a unit cube) in which shadows are visible.
class ShadowProbeUtil final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Light> sun;
    uint32_t cullingMask = ~0u;  // the layers that cast shadows
    int resolution = 512;        // pixels on the longer side
    float bias = -0.08f;         // metres behind an object at which its shadow begins
    float smoothness = 0.16f;    // metres from there until the shadow is at full strength

    // Renders the shadow map. Call this again when the scenery or the sun has turned. Does nothing without a sun.
    void BakeShadowMap();
    void DisableShadowProbe();
    // Call this after a change of bias or smoothness.
    void UploadShadowParams();

    const std::shared_ptr<Platform::RenderTexture>& ShadowMap() const { return shadowMap; }

    void OnStart() override { BakeShadowMap(); }
    void OnDestroyed() override { DisableShadowProbe(); }

    // A rotated box. The scale is half of its size.
    struct Transformation {
        Platform::Vector3 position;
        Platform::Quaternion rotation;
        Platform::Vector3 scale;
    };
    // Returns the smallest box around the target (a transformed unit cube) that points in the given direction and has
    // an axis parallel to one of the target's edges.
    static Transformation GetBestFitDirectionAlignedBox(const Platform::Matrix4x4& targetBox,
                                                        Platform::Vector3 direction);

private:
    Platform::Camera& GetShadowCamera(const Transformation& frustum);

    std::shared_ptr<Platform::RenderTexture> shadowMap;
    float inverseDepth = 0.0f;
};

}  // namespace Utils
