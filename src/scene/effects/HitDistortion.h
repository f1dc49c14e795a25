#pragma once

#include "platform/math/AnimationCurve.h"
#include "scene/effects/CameraEffect.h"

// A ripple through the picture around a place in the world, for a moment.
class HitDistortion final : public CameraEffect {
public:
    float duration = 1.0f;
    float size = 1.0f;  // metres
    Platform::AnimationCurve sizeAnim;
    float intensity = 0.5f;
    Platform::AnimationCurve intensityAnim;
    std::shared_ptr<const Platform::Texture> distortionTex;  // which way it shifts the picture, as normals

    HitDistortion() : CameraEffect("HitDistortion") {}
    void TriggerDistortion(Platform::Vector3 worldPosition);
    void OnRenderImage(const Picture& source, const Platform::RenderTexture* destination) override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("duration", self.duration);
        visit("size", self.size);
        visit("sizeAnim", self.sizeAnim);
        visit("intensity", self.intensity);
        visit("intensityAnim", self.intensityAnim);
        visit("distortionTex", self.distortionTex, Platform::MayBeMissing);
    }

private:
    Platform::Vector3 position;
    double startTime = -Platform::Mathf::Infinity;
};
