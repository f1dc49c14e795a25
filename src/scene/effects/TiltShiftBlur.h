#pragma once

#include "platform/data/Fields.h"
#include "scene/effects/CameraEffect.h"

// Leaves a band of the picture sharp, as if it showed something small from near.
class TiltShiftBlur final : public CameraEffect {
public:
    enum class Resolutions { Full = 1, Half = 2, Quarter = 4, Eighth = 8 };
    enum class Passes { None, Single, Double };

    Resolutions resolution = Resolutions::Quarter;
    Passes passes = Passes::Single;
    float intensity = 1.0f;
    float angle = 0.0f;   // degrees of the direction in which it grows blurred
    float offset = 0.0f;  // of the band, from the picture's middle
    float start = 0.1f;   // from the band's middle
    float range = 0.8f;   // from the first blur to the whole
    bool smoothstep = false;
    bool debug = false;  // shows where it is blurred

    TiltShiftBlur() : CameraEffect("TiltShiftBlur") {}
    void OnRenderImage(const Picture& source, const Platform::RenderTexture* destination) override;

    FIELDS_AFTER(CameraEffect, resolution, passes, intensity, angle, offset, start, range, smoothstep, debug)

private:
    Picture Blur(Picture picture);
};

template <>
struct Platform::Json::EnumNames<TiltShiftBlur::Resolutions> {
    using Resolutions = TiltShiftBlur::Resolutions;
    static constexpr std::pair<const char*, Resolutions> Names[] = {{"full", Resolutions::Full},
                                                                    {"half", Resolutions::Half},
                                                                    {"quarter", Resolutions::Quarter},
                                                                    {"eighth", Resolutions::Eighth}};
};
template <>
struct Platform::Json::EnumNames<TiltShiftBlur::Passes> {
    using Passes = TiltShiftBlur::Passes;
    static constexpr std::pair<const char*, Passes> Names[] = {
        {"none", Passes::None}, {"single", Passes::Single}, {"double", Passes::Double}};
};
