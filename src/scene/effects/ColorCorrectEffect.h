#pragma once

#include "scene/effects/CameraEffect.h"

// Shifts all colours of the picture at once, and tints them. What changes while it is enabled holds from the next time
// on.
class ColorCorrectEffect final : public CameraEffect {
public:
    Platform::Color colorTint = Platform::Color::White;
    float colorTintFactor = 0.0f;
    float colorBrighness = 0.0f;
    float colorContrast = 1.0f;
    float colorSaturation = 1.0f;
    float colorExposure = 1.0f;
    float colorHue = 0.0f;  // degrees

    ColorCorrectEffect() : CameraEffect("ColorCorrect") {}
    void OnEnabled() override;
    void UpdateColorCorrectionUniforms();
    void OnRenderImage(const Picture& source, const Platform::RenderTexture* destination) override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        CameraEffect::Describe(self, visit);
        visit("colorTint", self.colorTint);
        visit("colorTintFactor", self.colorTintFactor);
        visit("colorBrighness", self.colorBrighness);
        visit("colorContrast", self.colorContrast);
        visit("colorSaturation", self.colorSaturation);
        visit("colorExposure", self.colorExposure);
        visit("colorHue", self.colorHue);
    }
};
