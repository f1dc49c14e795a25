#pragma once

#include "platform/math/AnimationCurve.h"
#include "scene/effects/CameraEffect.h"

// Distorts the picture for a short time with a ripple around a position in the world.
class HitDistortion final : public CameraEffect {
public:
    float duration = 1.0f;
    float size = 1.0f;  // in metres
    Platform::AnimationCurve sizeAnim;
    float intensity = 0.5f;
    Platform::AnimationCurve intensityAnim;
    std::shared_ptr<const Platform::Texture> distortionTex;  // a normal map that sets the direction of the distortion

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
