#pragma once

#include "platform/scene/SceneObject.h"
#include "stage/rendering/Camera.h"
#include "stage/rendering/Light.h"

namespace Utils {

// The shadows of an arena's scenery, drawn once: how far the sunlight reaches, as shaders with the part
// "ShadowProbe" look it up. Its object's place, turn and scale are those of the box (a unit cube) that needs
// shadows.
class ShadowProbeUtil final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Light> sun;
    uint32_t cullingMask = ~0u;  // of the layers that throw shadows
    int resolution = 512;        // pixels of the longer side
    float bias = -0.08f;         // metres behind what throws a shadow at which it begins,
    float smoothness = 0.16f;    // and how many more until it is full

    // When it starts, and again whenever the scenery or the sun has turned. Without a sun it does nothing.
    void BakeShadowMap();
    void DisableShadowProbe();
    // After a change of bias or smoothness.
    void UploadShadowParams();

    const std::shared_ptr<Platform::RenderTexture>& ShadowMap() const { return shadowMap; }

    void OnStart() override { BakeShadowMap(); }
    void OnDestroyed() override { DisableShadowProbe(); }

    // A box that stands somewhere, by its half sides.
    struct Transformation {
        Platform::Vector3 position;
        Platform::Quaternion rotation;
        Platform::Vector3 scale;
    };
    // The smallest box along a direction, and along one of the target's edges, around what the target makes
    // of the unit cube.
    static Transformation GetBestFitDirectionAlignedBox(const Platform::Matrix4x4& targetBox,
                                                        Platform::Vector3 direction);

private:
    Platform::Camera& GetShadowCamera(const Transformation& frustum);

    std::shared_ptr<Platform::RenderTexture> shadowMap;
    float inverseDepth = 0.0f;
};

}  // namespace Utils
