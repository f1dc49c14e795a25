#pragma once

#include "platform/math/Vector2.h"
#include "stage/rendering/Texture.h"

namespace Utils {

// What a shader would read at a point of a texture, between its pixels too. For textures with bytes in
// memory.
Platform::Color SampleBilinear(const Platform::Texture& texture, Platform::Vector2 point);

}  // namespace Utils
