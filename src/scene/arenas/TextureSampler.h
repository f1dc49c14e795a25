#pragma once

#include "platform/math/Vector2.h"
#include "stage/rendering/Texture.h"

namespace Utils {

// Returns the colour that a shader would read at a point of a texture, interpolated between pixels. The texture's
// pixels must be in memory.
Platform::Color SampleBilinear(const Platform::Texture& texture, Platform::Vector2 point);

}  // namespace Utils
