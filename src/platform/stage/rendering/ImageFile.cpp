#include "platform/stage/rendering/ImageFile.h"

#include <stb/stb_image.h>
#include <stb/stb_image_write.h>

#include <cstring>

#include "platform/data/DataError.h"

namespace Platform {

Image ReadImage(const std::filesystem::path& path) {
    int width = 0, height = 0, channels = 0;
    stbi_set_flip_vertically_on_load(true);
    stbi_uc* pixels = stbi_load(path.c_str(), &width, &height, &channels, 4);
    if (!pixels) throw DataError(path.string() + ": " + stbi_failure_reason());
    Image image(width, height);
    std::memcpy(image.pixels.data(), pixels, image.pixels.size() * sizeof(Color32));
    stbi_image_free(pixels);
    return image;
}

void WritePng(const Image& image, const std::filesystem::path& path) {
    stbi_flip_vertically_on_write(true);
    if (!stbi_write_png(path.c_str(), image.width, image.height, 4, image.pixels.data(), image.width * 4)) {
        throw DataError(path.string() + ": cannot be written");
    }
}

}  // namespace Platform
