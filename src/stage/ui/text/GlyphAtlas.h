#pragma once

#include <memory>
#include <unordered_map>

#include "platform/math/Rect.h"
#include "stage/rendering/Texture.h"
#include "stage/ui/text/AtlasPacker.h"

namespace Platform {

class Font;

// A texture with all glyphs that have been shown so far. It contains distances to the glyphs' outlines instead of
// colours, so glyphs are sharp at any size and can have outlines and soft shadows.
class GlyphAtlas {
public:
    static constexpr int FontSize = 48;  // in pixels of the texture
    static constexpr int Spread = 12;    // the largest distance from an outline, on both sides, in pixels
    // The Spread as a fraction of the font size.
    static constexpr float Reach = static_cast<float>(Spread) / FontSize;

    struct Glyph {
        Rect place;  // relative to the pen, in fractions of the font size; empty for a space
        Rect part;   // its part of the texture
    };

    GlyphAtlas();

    const Glyph& Get(const Font& font, uint32_t glyph);
    const std::shared_ptr<const Texture>& GetTexture() const { return shared; }
    // Changes when the atlas was full and had to be cleared. Glyphs returned before that are no longer valid.
    int Generation() const { return generation; }

private:
    Glyph Draw(const Font& font, uint32_t glyph);

    std::shared_ptr<Texture> texture;
    std::shared_ptr<const Texture> shared;
    AtlasPacker packer;
    std::unordered_map<uint64_t, Glyph> glyphs;
    std::unordered_map<const Font*, uint64_t> fonts;  // each font's number in the keys of `glyphs`
    int generation = 0;
};

}  // namespace Platform
