#include "stage/rendering/Texture.h"

#include <algorithm>
#include <cstring>

namespace Platform {

Image Halve(const Image& image) {
    Image half(std::max(image.width / 2, 1), std::max(image.height / 2, 1));
    for (int y = 0; y < half.height; ++y) {
        for (int x = 0; x < half.width; ++x) {
            const int right = std::min(2 * x + 1, image.width - 1), up = std::min(2 * y + 1, image.height - 1);
            const Color32 four[] = {image.At(2 * x, 2 * y), image.At(right, 2 * y), image.At(2 * x, up),
                                    image.At(right, up)};
            int alpha = 0, red = 0, green = 0, blue = 0;
            for (const Color32 pixel : four) alpha += pixel.a;
            for (const Color32 pixel : four) {
                // If all four pixels are transparent, give all of them the same weight. Their colours still matter at
                // the edge of visible areas, where the graphics card blends neighbouring pixels.
                const int weight = alpha > 0 ? pixel.a : 1;
                red += pixel.r * weight;
                green += pixel.g * weight;
                blue += pixel.b * weight;
            }
            const int all = alpha > 0 ? alpha : 4;
            const auto mean = [all](int sum) { return static_cast<uint8_t>((sum + all / 2) / all); };
            half.At(x, y) = {mean(red), mean(green), mean(blue), static_cast<uint8_t>((alpha + 2) / 4)};
        }
    }
    return half;
}

Texture::Texture(std::string name, Image image, Filter filter, Wrap wrap)
    : name(std::move(name)), width(image.width), height(image.height), filter(filter), wrap(wrap) {
    static_assert(sizeof(Color32) == 4);
    std::vector<uint8_t>& bytes = levels.front();
    bytes.resize(image.pixels.size() * sizeof(Color32));
    if (!bytes.empty()) std::memcpy(bytes.data(), image.pixels.data(), bytes.size());
}

Texture::Texture(std::string name, const std::vector<Image>& pictures)
    : name(std::move(name)),
      width(pictures[0].width),
      height(pictures[0].height),
      filter(Filter::Trilinear),
      isOnlyDrawn(true) {
    levels.clear();
    for (const Image& image : pictures) {
        const auto* bytes = reinterpret_cast<const uint8_t*>(image.pixels.data());
        levels.emplace_back(bytes, bytes + image.pixels.size() * sizeof(Color32));
    }
}

Texture::Texture(std::string name, int width, int height, int smallerMipmaps)
    : name(std::move(name)), width(width), height(height), filter(Filter::Trilinear) {
    levels.resize(static_cast<size_t>(smallerMipmaps) + 1);
    for (size_t i = 0; i < levels.size(); ++i) {
        levels[i].resize(static_cast<size_t>(width >> i) * static_cast<size_t>(height >> i) * sizeof(Color32));
    }
}

Texture::Texture(std::string name, int width, int height, std::vector<uint8_t> alpha)
    : name(std::move(name)), width(width), height(height), format(Format::Alpha), filter(Filter::Bilinear) {
    levels.front() = std::move(alpha);
    levels.front().resize(static_cast<size_t>(width) * static_cast<size_t>(height));
}

Texture::Texture(std::string name, int width, int height, Filter filter)
    : name(std::move(name)), width(width), height(height), filter(filter) {}

Texture::~Texture() = default;

void Texture::MarkUploaded() const {
    changes.clear();
    if (isOnlyDrawn) levels = std::vector<std::vector<uint8_t>>(1);
}

bool Texture::Accept(const Area& area, Format wanted) {
    if (isOnlyDrawn || format != wanted || area.x < 0 || area.y < 0 || area.width <= 0 || area.height <= 0 ||
        area.x + area.width > width || area.y + area.height > height) {
        return false;
    }
    // If there are many changes, replace them with a single area that covers the whole texture. Otherwise, the list
    // would keep growing in programs without a graphics card, where nothing empties it.
    if (changes.size() == 256) changes.assign(1, {0, 0, width, height});
    changes.push_back(area);
    return true;
}

void Texture::Write(int x, int y, const std::vector<Image>& pictures) {
    Area area{x, y, pictures[0].width, pictures[0].height};
    if (!Accept(area, Format::Rgba)) return;
    for (size_t level = 0; level < std::min(levels.size(), pictures.size()); ++level) {
        WriteBytes(level, area, reinterpret_cast<const uint8_t*>(pictures[level].pixels.data()));
        area = {area.x / 2, area.y / 2, area.width / 2, area.height / 2};
    }
}

void Texture::Write(int x, int y, int columns, int rows, const Color32* source) {
    std::vector<Image> pictures(1, Image(columns, rows));
    std::copy_n(source, pictures[0].pixels.size(), pictures[0].pixels.begin());
    while (pictures.size() < levels.size()) pictures.push_back(Halve(pictures.back()));
    Write(x, y, pictures);
}

void Texture::Write(int x, int y, int columns, int rows, const uint8_t* source) {
    const Area area{x, y, columns, rows};
    if (Accept(area, Format::Alpha)) WriteBytes(0, area, source);
}

void Texture::WriteBytes(size_t level, const Area& area, const uint8_t* source) {
    const size_t pixel = format == Format::Rgba ? 4 : 1;
    const size_t line = static_cast<size_t>(width >> level) * pixel, length = static_cast<size_t>(area.width) * pixel;
    uint8_t* to = levels[level].data() + static_cast<size_t>(area.y) * line + static_cast<size_t>(area.x) * pixel;
    for (int row = 0; row < area.height; ++row, to += line, source += length) std::memcpy(to, source, length);
}

}  // namespace Platform
