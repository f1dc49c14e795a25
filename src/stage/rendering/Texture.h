#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/math/Color.h"
#include "stage/rendering/GpuObject.h"

namespace Platform {

// A picture in memory, its lowest row first.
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

// Half as large. Clear pixels do not colour their neighbours.
Image Halve(const Image& image);

// A picture that shaders read. Its point (0, 0) is the lower left corner. Textures are shared by whoever uses
// them and go with their last user.
class Texture {
public:
    enum class Filter { Point, Bilinear, Trilinear };
    enum class Wrap { Clamp, Repeat };
    enum class Format { Rgba, Alpha };  // Alpha: one byte a pixel, read as the alpha of white

    Texture(std::string name, Image image, Filter filter = Filter::Bilinear, Wrap wrap = Wrap::Clamp);
    // With its smaller copies behind it, each half as large as the one before. It is only drawn: its bytes go once a
    // back-end has them.
    Texture(std::string name, const std::vector<Image>& levels);
    // A page for many pictures, clear at first, which keeps smaller copies of itself: each half as large as the one
    // before. Places and sizes of what is written must be multiples of 2 to the power of their number.
    Texture(std::string name, int width, int height, int smallerCopies);
    // An atlas of glyphs or masks, one byte a pixel.
    Texture(std::string name, int width, int height, std::vector<uint8_t> alpha);
    virtual ~Texture();

    const std::string name;
    int Width() const { return width; }
    int Height() const { return height; }

    // Writes a rectangle of it anew, its lowest row first. Smaller copies are made, or given with it.
    void Write(int x, int y, const std::vector<Image>& pictures);
    void Write(int x, int y, int columns, int rows, const Color32* source);
    void Write(int x, int y, int columns, int rows, const uint8_t* source);

    Format GetFormat() const { return format; }
    Filter GetFilter() const { return filter; }
    Wrap GetWrap() const { return wrap; }
    const std::vector<uint8_t>& Bytes() const { return levels.front(); }
    // Its bytes and those of its smaller copies.
    const std::vector<std::vector<uint8_t>>& Levels() const { return levels; }

    struct Area {
        int x, y, width, height;
    };
    // What was written since a back-end took it over last; it empties the list.
    std::vector<Area>& Changes() const { return changes; }
    // A back-end has a copy of its own.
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

// A texture that cameras and full-screen passes draw into.
class RenderTexture final : public Texture {
public:
    enum class Depth { None, Buffer };

    // With more than one sample a pixel, edges are smooth.
    RenderTexture(std::string name, int width, int height, Depth depth = Depth::None, Filter filter = Filter::Bilinear,
                  int samples = 1)
        : Texture(std::move(name), width, height, filter), depth(depth), samples(samples) {}

    const Depth depth;
    const int samples;
};

}  // namespace Platform
