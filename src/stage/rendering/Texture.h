#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/math/Color.h"
#include "stage/rendering/GpuObject.h"

namespace Platform {

// An image in memory. Its lowest row comes first.
struct Image {
    int width = 0;
    int height = 0;
    std::vector<Color32> pixels;

    Image() = default;
    Image(int width, int height, Color32 color = {})
        : width(width), height(height), pixels(static_cast<size_t>(width) * static_cast<size_t>(height), color) {}

    Color32& At(int x, int y) {
        return pixels[static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x)];
    }
    Color32 At(int x, int y) const { return const_cast<Image*>(this)->At(x, y); }
};

// Returns the image at half its size. Transparent pixels don't affect the colours of their neighbours.
Image Halve(const Image& image);

// An image that shaders can read. The point (0, 0) is its lower left corner. Textures are shared, and destroyed when
// nobody uses them any more.
class Texture {
public:
    enum class Filter { Point, Bilinear, Trilinear };
    enum class Wrap { Clamp, Repeat };
    enum class Format { Rgba, Alpha };  // Alpha: one byte per pixel, the alpha of a white pixel

    Texture(std::string name, Image image, Filter filter = Filter::Bilinear, Wrap wrap = Wrap::Clamp);
    // Creates a texture from its mipmap levels, each half as large as the one before. The texture can't be changed, and
    // its bytes are freed once they have been uploaded.
    Texture(std::string name, const std::vector<Image>& levels);
    // Creates a transparent atlas for many images, which has this number of smaller mipmap levels. The positions and
    // sizes of the images must be multiples of 2 to the power of that number.
    Texture(std::string name, int width, int height, int smallerCopies);
    // Creates an atlas of glyphs or masks, with one byte per pixel.
    Texture(std::string name, int width, int height, std::vector<uint8_t> alpha);
    virtual ~Texture();

    const std::string name;
    int Width() const { return width; }
    int Height() const { return height; }

    // The next three functions replace a rectangle of the texture; the lowest row comes first. The first function takes
    // the images of all mipmap levels, and the second one creates the smaller levels.
    void Write(int x, int y, const std::vector<Image>& pictures);
    void Write(int x, int y, int columns, int rows, const Color32* source);
    void Write(int x, int y, int columns, int rows, const uint8_t* source);

    Format GetFormat() const { return format; }
    Filter GetFilter() const { return filter; }
    Wrap GetWrap() const { return wrap; }
    const std::vector<uint8_t>& Bytes() const { return levels.front(); }
    // Returns the bytes of all mipmap levels, largest first.
    const std::vector<std::vector<uint8_t>>& Levels() const { return levels; }

    struct Area {
        int x, y, width, height;
    };
    // Returns the areas that have changed since the last call of TakenOver.
    std::vector<Area>& Changes() const { return changes; }
    // Must be called after the texture or its changes have been uploaded.
    void TakenOver() const;

    mutable std::unique_ptr<GpuObject> gpu;

protected:
    Texture(std::string name, int width, int height, Filter filter);

private:
    void WriteBytes(size_t level, const Area& area, const uint8_t* source);
    bool Accept(const Area& area, Format wanted);

    int width, height;
    Format format = Format::Rgba;
    Filter filter;
    Wrap wrap = Wrap::Clamp;
    bool isOnlyDrawn = false;
    mutable std::vector<std::vector<uint8_t>> levels{1};
    mutable std::vector<Area> changes;
};

// A texture that cameras and full-screen effects can draw into.
class RenderTexture final : public Texture {
public:
    enum class Depth { None, Buffer };

    // With more than one sample per pixel, edges are smooth.
    RenderTexture(std::string name, int width, int height, Depth depth = Depth::None, Filter filter = Filter::Bilinear,
                  int samples = 1)
        : Texture(std::move(name), width, height, filter), depth(depth), samples(samples) {}

    const Depth depth;
    const int samples;
};

}  // namespace Platform
