#pragma once

#include <cstdint>
#include <vector>

namespace Platform {

// How far each pixel is from the outline of a shape that is given by how much of each pixel it covers, one byte each.
// The rows follow each other at the pitch, which is negative for a picture that is wanted upside down. The result is
// larger by the reach on every side: 128 is the outline itself, 255 lies that far within.
std::vector<uint8_t> OutlineDistances(const uint8_t* coverage, int columns, int rows, int pitch, int reach);

}  // namespace Platform
