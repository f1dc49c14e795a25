#include "scene/arenas/TextureSampler.h"

#include <cstring>

using namespace Platform;

namespace Utils {

namespace {

int Wrapped(int at, int size, Texture::Wrap wrap) {
    if (wrap == Texture::Wrap::Clamp) return std::clamp(at, 0, size - 1);
    const int rest = at % size;
    return rest < 0 ? rest + size : rest;
}

Color Pixel(const Texture& texture, int x, int y) {
    const auto column = static_cast<size_t>(Wrapped(x, texture.Width(), texture.GetWrap()));
    const auto row = static_cast<size_t>(Wrapped(y, texture.Height(), texture.GetWrap()));
    const size_t index = row * static_cast<size_t>(texture.Width()) + column;
    if (texture.GetFormat() == Texture::Format::Alpha) return Color::White.WithAlpha(texture.Bytes()[index] / 255.0f);
    Color32 pixel;
    std::memcpy(&pixel, &texture.Bytes()[index * sizeof pixel], sizeof pixel);
    return pixel;
}

}  // namespace

Color SampleBilinear(const Texture& texture, Vector2 point) {
    // Subtract half a pixel, because a pixel has its exact colour at its centre, not at its corner.
    const float x = point.x * static_cast<float>(texture.Width()) - 0.5f;
    const float y = point.y * static_cast<float>(texture.Height()) - 0.5f;
    const int left = Mathf::FloorToInt(x), low = Mathf::FloorToInt(y);
    const float right = x - std::floor(x), high = y - std::floor(y);
    return LerpUnclamped(LerpUnclamped(Pixel(texture, left, low), Pixel(texture, left + 1, low), right),
                         LerpUnclamped(Pixel(texture, left, low + 1), Pixel(texture, left + 1, low + 1), right), high);
}

}  // namespace Utils
