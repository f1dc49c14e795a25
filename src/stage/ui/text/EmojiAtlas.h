#pragma once

#include <map>
#include <memory>

#include "stage/ui/text/AtlasPacker.h"
#include "stage/ui/text/GlyphAtlas.h"

namespace Platform {

// A texture with all coloured glyphs that have been shown so far. These are emojis, which are bitmaps in the font.
class EmojiAtlas {
public:
    EmojiAtlas();

    const GlyphAtlas::Glyph& Get(const Font& font, uint32_t glyph);
    // Returns null until an emoji is shown, because the texture takes 22 MB.
    const std::shared_ptr<const Texture>& GetTexture() const { return shared; }

private:
    GlyphAtlas::Glyph Draw(const Font& font, uint32_t glyph);

    std::shared_ptr<Texture> texture;
    std::shared_ptr<const Texture> shared;
    AtlasPacker packer;
    std::map<std::pair<const Font*, uint32_t>, GlyphAtlas::Glyph> glyphs;
};

}  // namespace Platform
