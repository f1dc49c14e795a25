#pragma once

#include "platform/math/Vector2.h"
#include "stage/rendering/Texture.h"

namespace Utils {

// Returns the colour of a texture at a point, interpolated between pixels as in a shader. The texture's pixels must be
// in memory.
Platform::Color SampleBilinear(const Platform::Texture& texture, Platform::Vector2 point);

}  // namespace Utils
