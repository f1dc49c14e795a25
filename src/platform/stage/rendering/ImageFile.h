#pragma once

#include <filesystem>

#include "platform/stage/rendering/Texture.h"

namespace Platform {

// Throws a DataError when there is no readable picture.
Image ReadImage(const std::filesystem::path& path);
void WritePng(const Image& image, const std::filesystem::path& path);

}  // namespace Platform
