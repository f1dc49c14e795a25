#pragma once

#include "scene/effects/HalvingEffect.h"

// A glow around whatever has an alpha.
class OuterGlow final : public HalvingEffect {
public:
    float intensity = 0.5f;
    Platform::Color glowColor = Platform::Color::White;

    OuterGlow() : HalvingEffect("OuterGlow", 4) {}
    void OnRenderImage(const Picture& source, const Platform::RenderTexture* destination) override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        HalvingEffect::Describe(self, visit);
        visit("intensity", self.intensity);
        visit("glowColor", self.glowColor);
    }
};
