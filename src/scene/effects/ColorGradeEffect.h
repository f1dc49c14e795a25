#pragma once

#include "scene/effects/CameraEffect.h"

// Replaces each colour with its entry in a lookup table. The table is a texture that consists of a row of squares, one
// for each level of blue. In each square, red increases to the right, and green upwards.
class ColorGradeEffect final : public CameraEffect {
public:
    std::shared_ptr<const Platform::Texture> LUT;
    float intensity = 0.0f;

    ColorGradeEffect() : CameraEffect("ColorGrade") {}
    void OnRenderImage(const Picture& source, const Platform::RenderTexture* destination) override {
        Material().values.Set("_LutTex", LUT);
        Material().values.Set("_Intensity", LUT ? intensity : 0.0f);
        Draw(source, destination, 0);
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        CameraEffect::Describe(self, visit);
        visit("LUT", self.LUT, Platform::MayBeMissing);
        visit("intensity", self.intensity);
    }
};
