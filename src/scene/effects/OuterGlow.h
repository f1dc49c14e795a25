#pragma once

#include "platform/data/Fields.h"
#include "scene/effects/HalvingEffect.h"

// Draws a glow around everything in the picture whose alpha isn't 0.
class OuterGlow final : public HalvingEffect {
public:
    float intensity = 0.5f;
    Platform::Color glowColor = Platform::Color::White;

    OuterGlow() : HalvingEffect("OuterGlow", 4) {}
    void OnRenderImage(const Picture& source, const Platform::RenderTexture* destination) override;

    FIELDS_AFTER(HalvingEffect, intensity, glowColor)
};
