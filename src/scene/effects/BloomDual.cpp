#include "scene/effects/BloomDual.h"

void BloomDual::OnRenderImage(const Picture& source, const Platform::RenderTexture* destination) {
    enum Pass { PrefilterColor, PrefilterAlpha, Down, Up, Combine, Debug };
    Platform::ShaderValues& values = Material().values;
    values.Set("_BloomIntensity", bloomIntensity);
    values.Set("_Threshold", threshold);
    values.Set("_Softness", softness);
    const int prefilter = prefilterMode == PrefilterMode::Color ? PrefilterColor : PrefilterAlpha;
    const Picture light = Blur(source, {.first = prefilter, .down = Down, .up = Up});
    values.Set("_SourceTex", source);
    Draw(light, destination, debug ? Debug : Combine);
    values.Remove("_SourceTex");
}
