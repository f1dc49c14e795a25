#pragma once

#include <cstdint>
#include <vector>

namespace Platform {

// Calculates how far each pixel is from the outline of a shape. `coverage` has one byte per pixel, which says how much
// of the pixel is covered by the shape. `pitch` is the distance between two rows in bytes; if it is negative, the
// picture is flipped. The result is larger than the input by `reach` pixels on each side. In the result, 128 means that
// a pixel is on the outline, and 255 that it is `reach` pixels inside the shape.
std::vector<uint8_t> OutlineDistances(const uint8_t* coverage, int columns, int rows, int pitch, int reach);

}  // namespace Platform
