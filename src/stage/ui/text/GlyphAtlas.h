#pragma once

#include <memory>
#include <unordered_map>

#include "platform/math/Rect.h"
#include "stage/rendering/Texture.h"
#include "stage/ui/text/AtlasPacker.h"

namespace Platform {

class Font;

// A texture that contains all glyphs that have been shown so far. Instead of colours, it contains the distance of each
// pixel to the glyph's outline. This makes glyphs sharp at any size, and allows outlines and soft shadows.
class GlyphAtlas {
public:
    static constexpr int FontSize = 48;  // the size of the glyphs in the texture, in pixels
    static constexpr int Spread = 12;    // the largest distance from the outline that is stored, in pixels
    // The value of Spread as a fraction of the font size.
    static constexpr float Reach = static_cast<float>(Spread) / FontSize;

    struct Glyph {
        Rect place;  // relative to the pen, as fractions of the font size; empty for spaces
        Rect part;   // where the glyph is in the texture
    };

    GlyphAtlas();

    const Glyph& Get(const Font& font, uint32_t glyph);
    const std::shared_ptr<const Texture>& GetTexture() const { return shared; }
    // Returns a number that changes whenever the atlas is full and begins a new texture. Glyphs that were returned
    // before are only valid for the old texture.
    int Generation() const { return generation; }

private:
    void Clear();
    Glyph Draw(const Font& font, uint32_t glyph);

    std::shared_ptr<Texture> texture;
    std::shared_ptr<const Texture> shared;
    AtlasPacker packer;
    std::unordered_map<uint64_t, Glyph> glyphs;
    std::unordered_map<const Font*, uint64_t> fonts;  // a number for each font, which is part of the keys of `glyphs`
    int generation = 0;
};

}  // namespace Platform
