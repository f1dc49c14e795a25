#pragma once

#include "platform/data/Fields.h"
#include "scene/effects/CameraEffect.h"

// Blurs the whole picture except for a band, so that the scene looks like a miniature.
class TiltShiftBlur final : public CameraEffect {
public:
    enum class Resolutions { Full = 1, Half = 2, Quarter = 4, Eighth = 8 };
    enum class Passes { None, Single, Double };

    Resolutions resolution = Resolutions::Quarter;
    Passes passes = Passes::Single;
    float intensity = 1.0f;
    float angle = 0.0f;   // the direction in which the blur increases, in degrees
    float offset = 0.0f;  // how far the band is from the middle of the picture: 0 is the middle, and 1 the edge
    float start = 0.1f;   // how far from the band's middle the blur starts, in the same unit
    float range = 0.8f;   // over which distance the blur then increases to its maximum, in the same unit
    bool smoothstep = false;
    bool debug = false;  // if true, shows which areas are blurred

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
