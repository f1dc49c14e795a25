#pragma once

#include <filesystem>
#include <string>

#include "platform/stage/rendering/Texture.h"

namespace Platform {

// Throws a DataError when there is no readable picture.
Image ReadImage(const std::filesystem::path& path);
void WritePng(const Image& image, const std::filesystem::path& path);

// The picture as an uncompressed TGA file of 32 bits a pixel.
std::string EncodeToTGA(const Image& image);

}  // namespace Platform
