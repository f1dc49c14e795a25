#pragma once

#include "platform/data/Fields.h"
#include "scene/effects/HalvingEffect.h"

// Selects which parts of a picture glow: its bright areas, or areas that are marked by their alpha.
enum class BloomPrefilter { Color, Alpha };

template <>
struct Platform::Json::EnumNames<BloomPrefilter> {
    static constexpr std::pair<const char*, BloomPrefilter> Names[] = {{"color", BloomPrefilter::Color},
                                                                       {"alpha", BloomPrefilter::Alpha}};
};

// A bloom effect that spreads light far over the picture.
class BloomDual final : public HalvingEffect {
public:
    using PrefilterMode = BloomPrefilter;

    PrefilterMode prefilterMode = PrefilterMode::Color;
    float threshold = 1.0f;
    float softness = 0.2f;
    float bloomIntensity = 1.0f;
    bool debug = false;  // if true, only the glow is shown

    BloomDual() : HalvingEffect("BloomDual", 6) {}
    void OnRenderImage(const Picture& source, const Platform::RenderTexture* destination) override;

    FIELDS_AFTER(HalvingEffect, prefilterMode, threshold, softness, bloomIntensity, debug)
};
