#pragma once

#include <cstdint>
#include <vector>

namespace Platform {

// Returns the distance of each pixel from the outline of a shape. The input has one byte per pixel, which says how much
// of the pixel the shape covers. Its rows are `pitch` bytes apart; a negative pitch flips the picture. The result is
// larger than the input by `reach` pixels on every side. In it, 128 is the outline, and 255 is `reach` pixels inside
// the shape.
std::vector<uint8_t> OutlineDistances(const uint8_t* coverage, int columns, int rows, int pitch, int reach);

}  // namespace Platform
