#pragma once

#include <map>
#include <memory>

#include "stage/ui/text/AtlasPacker.h"
#include "stage/ui/text/GlyphAtlas.h"

namespace Platform {

// A texture that contains all emojis that have been shown so far. In the font, emojis are coloured bitmaps, unlike
// other characters.
class EmojiAtlas {
public:
    EmojiAtlas();

    const GlyphAtlas::Glyph& Get(const Font& font, uint32_t glyph);
    // Returns null until the first emoji is shown, because the texture needs 22 MB.
    const std::shared_ptr<const Texture>& GetTexture() const { return shared; }

private:
    GlyphAtlas::Glyph Draw(const Font& font, uint32_t glyph);

    std::shared_ptr<Texture> texture;
    std::shared_ptr<const Texture> shared;
    AtlasPacker packer;
    std::map<std::pair<const Font*, uint32_t>, GlyphAtlas::Glyph> glyphs;
};

}  // namespace Platform
