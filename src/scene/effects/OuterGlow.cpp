/*
 * Extracts and blurs the glow first, and only then sets the source for the Combine pass, which
 * needs both pictures.
 */
#include "scene/effects/OuterGlow.h"

void OuterGlow::OnRenderImage(const Picture& source, const Platform::RenderTexture* destination) {
    enum Pass { Prefilter, Down, Up, Combine };
    Platform::ShaderValues& values = Material().values;
    // Maps intensity 0 to 1, and 0.5 to 2.5.
    values.Set("_GlowIntensity", intensity * 3.0f + 1.0f);
    values.Set("_GlowColor", glowColor);
    const Picture glow = Blur(source, {.first = Prefilter, .down = Down, .up = Up});
    values.Set("_SourceTex", source);
    Draw(glow, destination, Combine);
    values.Remove("_SourceTex");
}
