#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/math/Color.h"
#include "stage/rendering/GpuObject.h"

namespace Platform {

// An image in memory. The lowest row of pixels comes first.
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

// Returns the image at half its width and height. The colours of transparent pixels don't affect those of visible ones.
Image Halve(const Image& image);

// An image that shaders can use. The point (0, 0) is the lower left corner. A texture is usually shared, and destroyed
// as soon as nobody uses it any more.
class Texture {
public:
    enum class Filter { Point, Bilinear, Trilinear };
    enum class Wrap { Clamp, Repeat };
    enum class Format { Rgba, Alpha };  // Alpha: white, with one byte per pixel for its alpha

    Texture(std::string name, Image image, Filter filter = Filter::Bilinear, Wrap wrap = Wrap::Clamp);
    // Creates a texture from all its mipmap levels. Each level is half as large as the one before. This texture can't
    // be changed later, because its bytes in memory are freed after they have been copied to the graphics card.
    Texture(std::string name, const std::vector<Image>& levels);
    // Creates a transparent atlas for many images. `smallerMipmaps` is the number of mipmap levels below the full size.
    // Positions and sizes of the images must be multiples of 2^smallerMipmaps.
    Texture(std::string name, int width, int height, int smallerMipmaps);
    // Creates an atlas for glyphs or masks, which has only one byte per pixel.
    Texture(std::string name, int width, int height, std::vector<uint8_t> alpha);
    virtual ~Texture();

    const std::string name;
    int Width() const { return width; }
    int Height() const { return height; }

    // The three Write functions replace a rectangle of the texture. The lowest row of pixels comes first. The first
    // function takes an image for each mipmap level. The second one takes only the largest image and calculates the
    // smaller levels. The third one is for textures with one byte per pixel.
    void Write(int x, int y, const std::vector<Image>& pictures);
    void Write(int x, int y, int columns, int rows, const Color32* source);
    void Write(int x, int y, int columns, int rows, const uint8_t* source);

    Format GetFormat() const { return format; }
    Filter GetFilter() const { return filter; }
    Wrap GetWrap() const { return wrap; }
    const std::vector<uint8_t>& Bytes() const { return levels.front(); }
    // Returns the bytes of all mipmap levels. The largest level comes first.
    const std::vector<std::vector<uint8_t>>& Levels() const { return levels; }

    struct Area {
        int x, y, width, height;
    };
    // Returns the areas that have changed since MarkUploaded was last called.
    std::vector<Area>& Changes() const { return changes; }
    // Call this after the texture or its changes have been copied to the graphics card.
    void MarkUploaded() const;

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

// A texture into which cameras and full-screen effects can draw.
class RenderTexture final : public Texture {
public:
    enum class Depth { None, Buffer };

    // If there are several `samples` per pixel, edges are drawn smoothly.
    RenderTexture(std::string name, int width, int height, Depth depth = Depth::None, Filter filter = Filter::Bilinear,
                  int samples = 1)
        : Texture(std::move(name), width, height, filter), depth(depth), samples(samples) {}

    const Depth depth;
    const int samples;
};

}  // namespace Platform
