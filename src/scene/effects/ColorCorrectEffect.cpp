#include "scene/effects/ColorCorrectEffect.h"

#include "scene/effects/ColorCorrection.h"

void ColorCorrectEffect::OnEnabled() {
    CameraEffect::OnEnabled();
    UpdateColorCorrectionUniforms();
}

// Sets the matrix only in this effect's own material. The arena's shaders use a global matrix with the same name, which
// mustn't change.
void ColorCorrectEffect::UpdateColorCorrectionUniforms() {
    const ColorCorrection correction{.brightness = colorBrighness,
                                     .contrast = colorContrast,
                                     .saturation = colorSaturation,
                                     .exposure = colorExposure,
                                     .hue = colorHue};
    Material().values.Set("_ColorCorrectMatrix", correction.Matrix());
    Material().values.Set("_ColorTint", Platform::Vector4{colorTint.r, colorTint.g, colorTint.b, colorTintFactor});
}

void ColorCorrectEffect::OnRenderImage(const Picture& source, const Platform::RenderTexture* destination) {
    Draw(source, destination, 0);
}
