#pragma once

#include <stdexcept>

namespace Platform {

// Thrown when a window is created, if the graphics chip can draw, but only with OpenGL ES 2.
struct TooOldGraphics : std::runtime_error {
    using std::runtime_error::runtime_error;
};

}  // namespace Platform
