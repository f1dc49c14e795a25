#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "stage/rendering/Texture.h"

namespace Platform {

// A PNG or JPEG file. Throws a DataError with the file's name when it is no readable picture, or larger than it may be.
Image DecodeImage(std::string_view bytes, std::string_view name, int largestSide = 16384);
Image ReadImage(const std::filesystem::path& path);
void WritePng(const Image& image, const std::filesystem::path& path);

// The picture as an uncompressed TGA file of 32 bits a pixel.
std::string EncodeToTGA(const Image& image);

}  // namespace Platform
