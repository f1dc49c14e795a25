#pragma once

#include <memory>
#include <unordered_map>

#include "platform/math/Rect.h"
#include "stage/rendering/Texture.h"
#include "stage/ui/text/AtlasPacker.h"

namespace Platform {

class Font;

// One texture with every glyph that was shown, as distances to its outline: sharp at any size, and good for outlines
// and soft shadows too.
class GlyphAtlas {
public:
    static constexpr int FontSize = 48;  // in pixels of the texture
    static constexpr int Spread = 12;    // so far the distances reach, on both sides of an outline
    // The same as a share of the font size.
    static constexpr float Reach = static_cast<float>(Spread) / FontSize;

    struct Glyph {
        Rect place;  // seen from the pen, as shares of the font size; empty for a blank
        Rect part;   // of the texture
    };

    GlyphAtlas();

    const Glyph& Get(const Font& font, uint32_t glyph);
    const std::shared_ptr<const Texture>& GetTexture() const { return shared; }
    // Another number after the atlas was full and began anew: places from before are wrong.
    int Generation() const { return generation; }

private:
    Glyph Draw(const Font& font, uint32_t glyph);

    std::shared_ptr<Texture> texture;
    std::shared_ptr<const Texture> shared;
    AtlasPacker packer;
    std::unordered_map<uint64_t, Glyph> glyphs;
    std::unordered_map<const Font*, uint64_t> fonts;  // the numbers that fonts have in the glyphs' keys
    int generation = 0;
};

}  // namespace Platform
