#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "stage/rendering/Texture.h"

namespace Platform {

// Decodes a PNG or JPEG file. Throws a DataError if the image can't be read, or if its width or height is larger than
// `largestSide`. The error's text contains `name`.
Image DecodeImage(std::string_view bytes, std::string_view name, int largestSide = 16384);
Image ReadImage(const std::filesystem::path& path);
void WritePng(const Image& image, const std::filesystem::path& path);

// Returns the image in the format of an uncompressed TGA file with 32 bits per pixel.
std::string EncodeToTGA(const Image& image);

}  // namespace Platform
