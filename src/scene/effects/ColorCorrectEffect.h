#pragma once

#include "platform/data/Fields.h"
#include "scene/effects/CameraEffect.h"

// Corrects and tints all colours of the picture. After changing a value, call UpdateColorCorrectionUniforms, or disable
// and enable the effect.
class ColorCorrectEffect final : public CameraEffect {
public:
    Platform::Color colorTint = Platform::Color::White;
    float colorTintFactor = 0.0f;
    float colorBrighness = 0.0f;
    float colorContrast = 1.0f;
    float colorSaturation = 1.0f;
    float colorExposure = 1.0f;
    float colorHue = 0.0f;  // in degrees

    ColorCorrectEffect() : CameraEffect("ColorCorrect") {}
    void OnEnabled() override;
    void UpdateColorCorrectionUniforms();
    void OnRenderImage(const Picture& source, const Platform::RenderTexture* destination) override;

    FIELDS_AFTER(CameraEffect, colorTint, colorTintFactor, colorBrighness, colorContrast, colorSaturation,
                 colorExposure, colorHue)
};
