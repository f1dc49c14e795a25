/*
 * Holds a texture's pixels in memory as one block of bytes, four for each pixel in colour or one
 * in alpha only. Both Write overloads pass a rectangle to WriteBytes if it suits the format. That
 * copies it row by row, records its rows and raises the version.
 */
#include "platform/stage/rendering/Texture.h"

#include <algorithm>
#include <cstring>

namespace Platform {

Texture::Texture(std::string name, Image image, Filter filter, Wrap wrap)
    : name(std::move(name)), width(image.width), height(image.height), filter(filter), wrap(wrap) {
    static_assert(sizeof(Color32) == 4);
    bytes.resize(image.pixels.size() * sizeof(Color32));
    // An empty vector may hold a null pointer, which memcpy must not get even for zero bytes.
    if (!bytes.empty()) std::memcpy(bytes.data(), image.pixels.data(), bytes.size());
}

Texture::Texture(std::string name, int width, int height, std::vector<uint8_t> alpha)
    : name(std::move(name)),
      width(width),
      height(height),
      format(Format::Alpha),
      filter(Filter::Bilinear),
      bytes(std::move(alpha)) {
    // Missing alpha is filled with zeros and surplus is cut off.
    bytes.resize(static_cast<size_t>(width) * static_cast<size_t>(height));
}

Texture::Texture(std::string name, int width, int height, Filter filter)
    : name(std::move(name)), width(width), height(height), filter(filter) {}

Texture::~Texture() = default;

void Texture::Write(int x, int y, int columns, int rows, const Color32* source) {
    if (format == Format::Rgba) WriteBytes(x, y, columns, rows, reinterpret_cast<const uint8_t*>(source));
}

void Texture::Write(int x, int y, int columns, int rows, const uint8_t* source) {
    if (format == Format::Alpha) WriteBytes(x, y, columns, rows, source);
}

void Texture::WriteBytes(int x, int y, int columns, int rows, const uint8_t* source) {
    // A rectangle that reaches outside is dropped whole, not cut to fit.
    if (x < 0 || y < 0 || columns <= 0 || rows <= 0 || x + columns > width || y + rows > height) return;
    const size_t pixel = format == Format::Rgba ? 4 : 1;
    for (int row = 0; row < rows; ++row) {
        // In a colour texture 100 wide, x = 2 and y = 3 give (300 + 2) * 4 = byte 1208.
        const size_t to =
            (static_cast<size_t>(y + row) * static_cast<size_t>(width) + static_cast<size_t>(x)) * pixel;
        const size_t from = static_cast<size_t>(row) * static_cast<size_t>(columns) * pixel;
        std::memcpy(bytes.data() + to, source + from, static_cast<size_t>(columns) * pixel);
    }
    firstChanged = y;
    lastChanged = y + rows - 1;
    ++version;
}

}  // namespace Platform
