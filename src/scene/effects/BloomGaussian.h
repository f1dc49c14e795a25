#pragma once

#include "platform/data/Fields.h"
#include "scene/effects/BloomDual.h"

// A bloom effect that spreads light evenly, but not as far as BloomDual.
class BloomGaussian final : public CameraEffect {
public:
    using PrefilterMode = BloomPrefilter;
    enum class BlurPasses { None, Single, Double };

    PrefilterMode prefilterMode = PrefilterMode::Color;
    float threshold = 1.0f;
    float softness = 0.2f;
    BlurPasses blurPasses = BlurPasses::Double;
    int blurSamples = 6;
    float bloomIntensity = 1.0f;
    bool debug = false;  // if true, only the glow is shown

    BloomGaussian() : CameraEffect("BloomGaussian") {}
    void OnRenderImage(const Picture& source, const Platform::RenderTexture* destination) override;

    // Returns the weight of each blur sample (x) and its distance in pixels (y). Each sample except the first is
    // between two pixels, so that it covers both. numSamples must be at least 2.
    static std::vector<Platform::Vector4> GaussianBlurWeights(int numSamples);

    FIELDS_AFTER(CameraEffect, prefilterMode, threshold, softness, blurPasses, blurSamples, bloomIntensity, debug)

private:
    void UpdateWeights();

    int gaussianSamples = 0;  // the number of samples for which the weights were calculated
};

template <>
struct Platform::Json::EnumNames<BloomGaussian::BlurPasses> {
    using Passes = BloomGaussian::BlurPasses;
    static constexpr std::pair<const char*, Passes> Names[] = {
        {"none", Passes::None}, {"single", Passes::Single}, {"double", Passes::Double}};
};
