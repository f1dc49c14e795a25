#include "scene/effects/BloomGaussian.h"

#include <cmath>

using Platform::Vector4;

std::vector<Vector4> BloomGaussian::GaussianBlurWeights(int numSamples) {
    if (numSamples < 2) throw std::invalid_argument("A blur needs at least two samples");
    const auto samples = static_cast<size_t>(numSamples);
    std::vector<float> weights(2 * samples - 1);
    float sum = 0.0f;
    for (size_t i = 0; i < weights.size(); ++i) {
        const double x = 2.25 * static_cast<double>(i) / static_cast<double>(weights.size() - 1);
        weights[i] = static_cast<float>(std::exp(-x * x / 2.0) * 0.3989422804014327);
        sum += i == 0 ? weights[i] : 2.0f * weights[i];
    }
    for (float& weight : weights) weight /= sum;
    std::vector<Vector4> merged{{weights[0], 0, 0, 0}};
    for (size_t i = 1; i < weights.size(); i += 2) {
        const float near = weights[i], far = weights[i + 1], both = near + far;
        const auto pixel = static_cast<float>(i);
        merged.push_back({both, (near * pixel + far * (pixel + 1.0f)) / both, 0, 0});
    }
    return merged;
}

void BloomGaussian::UpdateWeights() {
    if (gaussianSamples == blurSamples) return;
    std::vector<float> numbers;
    for (const Vector4& sample : GaussianBlurWeights(blurSamples)) {
        numbers.insert(numbers.end(), {sample.x, sample.y, sample.z, sample.w});
    }
    Material().values.Set("_BlurWeights", std::move(numbers));
    gaussianSamples = blurSamples;
}

void BloomGaussian::OnRenderImage(const Picture& source, const Platform::RenderTexture* destination) {
    enum Pass { PrefilterColor, PrefilterAlpha, Blur, Combine, Debug };
    Platform::ShaderValues& values = Material().values;
    UpdateWeights();
    values.Set("_BloomIntensity", bloomIntensity);
    values.Set("_Threshold", threshold);
    values.Set("_Softness", softness);
    values.Set("_BlurSamples", blurSamples);
    const int width = source->Width() / 4, height = source->Height() / 4;
    Picture light =
        Draw(source, width, height, prefilterMode == PrefilterMode::Color ? PrefilterColor : PrefilterAlpha);
    for (int round = 0; round < static_cast<int>(blurPasses); ++round) {
        for (const Vector4 direction : {Vector4{1, 0, 0, 0}, {0, 1, 0, 0}}) {
            values.Set("_BlurDir", direction);
            light = Draw(light, width, height, Blur);
        }
    }
    values.Set("_SourceTex", source);
    Draw(light, destination, debug ? Debug : Combine);
    values.Remove("_SourceTex");
}
