#include "stage/rendering/ImageFile.h"

#include <stb/stb_image.h>
#include <stb/stb_image_write.h>

#include <algorithm>
#include <cstring>

#include "platform/data/Files.h"

namespace Platform {

Image DecodeImage(std::string_view bytes, std::string_view name, int largestSide) {
    int width = 0, height = 0, channels = 0;
    const auto* data = reinterpret_cast<const stbi_uc*>(bytes.data());
    const int size = static_cast<int>(bytes.size());
    if (stbi_info_from_memory(data, size, &width, &height, &channels) && std::max(width, height) > largestSide)
        throw DataError(std::string(name) + ": the image is too large");
    stbi_set_flip_vertically_on_load_thread(true);
    stbi_uc* pixels = stbi_load_from_memory(data, size, &width, &height, &channels, 4);
    if (!pixels) throw DataError(std::string(name) + ": " + stbi_failure_reason());
    Image image(width, height);
    std::memcpy(image.pixels.data(), pixels, image.pixels.size() * sizeof(Color32));
    stbi_image_free(pixels);
    return image;
}

Image ReadImage(const std::filesystem::path& path) { return DecodeImage(ReadFile(path), path.string()); }

void WritePng(const Image& image, const std::filesystem::path& path) {
    stbi_flip_vertically_on_write(true);
    if (!stbi_write_png(path.c_str(), image.width, image.height, 4, image.pixels.data(), image.width * 4)) {
        throw DataError(path.string() + ": cannot be written");
    }
}

std::string EncodeToTGA(const Image& image) {
    constexpr char TrueColor = 2, BitsPerPixel = 32;
    const auto low = [](int size) { return static_cast<char>(size & 0xFF); };
    const auto high = [](int size) { return static_cast<char>(size >> 8 & 0xFF); };
    // The image and the TGA file both begin with the lowest row, so the rows can be copied in the same order.
    std::string bytes(12, '\0');
    bytes[2] = TrueColor;
    bytes += {low(image.width), high(image.width), low(image.height), high(image.height), BitsPerPixel, '\0'};
    bytes.reserve(bytes.size() + 4 * image.pixels.size());
    for (const Color32 pixel : image.pixels) {
        for (const uint8_t channel : {pixel.b, pixel.g, pixel.r, pixel.a}) bytes += static_cast<char>(channel);
    }
    return bytes;
}

}  // namespace Platform
