#pragma once

#include "platform/math/Matrix4x4.h"

// Corrections that apply to all colours of a picture. Matrix() combines them into one matrix for shaders, which
// multiply it by a column vector.
struct ColorCorrection {
    float brightness = 0.0f;
    float contrast = 1.0f;
    float saturation = 1.0f;
    float exposure = 1.0f;
    float hue = 0.0f;  // in degrees

    Platform::Matrix4x4 Matrix() const;
};
