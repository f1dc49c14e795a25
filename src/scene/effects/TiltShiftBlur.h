#pragma once

#include "platform/data/Fields.h"
#include "scene/effects/CameraEffect.h"

// Blurs the picture except for a band in it, so that the scene looks like a miniature.
class TiltShiftBlur final : public CameraEffect {
public:
    enum class Resolutions { Full = 1, Half = 2, Quarter = 4, Eighth = 8 };
    enum class Passes { None, Single, Double };

    Resolutions resolution = Resolutions::Quarter;
    Passes passes = Passes::Single;
    float intensity = 1.0f;
    float angle = 0.0f;   // direction in which the blur increases, in degrees
    float offset = 0.0f;  // distance of the band from the middle of the picture
    float start = 0.1f;   // distance from the band's middle at which the blur starts
    float range = 0.8f;   // distance from there to the full blur
    bool smoothstep = false;
    bool debug = false;  // shows where the picture is blurred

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
