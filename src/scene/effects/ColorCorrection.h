#pragma once

#include "platform/math/Matrix4x4.h"

// How colours are shifted as a whole, for shaders: as a matrix that takes them as columns.
struct ColorCorrection {
    float brightness = 0.0f;
    float contrast = 1.0f;
    float saturation = 1.0f;
    float exposure = 1.0f;
    float hue = 0.0f;  // degrees

    Platform::Matrix4x4 Matrix() const;
};
