#pragma once

#include "platform/data/Fields.h"
#include "scene/effects/BloomDual.h"

// Lets what shines spill its light evenly, and not as far.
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
    bool debug = false;  // shows the light alone

    BloomGaussian() : CameraEffect("BloomGaussian") {}
    void OnRenderImage(const Picture& source, const Platform::RenderTexture* destination) override;

    // For each sample its weight and its distance in pixels. All but the first lie between two pixels and count for
    // both. At least two.
    static std::vector<Platform::Vector4> GaussianBlurWeights(int numSamples);

    FIELDS_AFTER(CameraEffect, prefilterMode, threshold, softness, blurPasses, blurSamples, bloomIntensity, debug)

private:
    void UpdateWeights();

    int gaussianSamples = 0;  // that the weights are for
};

template <>
struct Platform::Json::EnumNames<BloomGaussian::BlurPasses> {
    using Passes = BloomGaussian::BlurPasses;
    static constexpr std::pair<const char*, Passes> Names[] = {
        {"none", Passes::None}, {"single", Passes::Single}, {"double", Passes::Double}};
};
