#pragma once

#include <map>
#include <memory>

#include "stage/ui/text/AtlasPacker.h"
#include "stage/ui/text/GlyphAtlas.h"

namespace Platform {

// One texture with every coloured glyph that was shown: emojis, as the font's own pictures have them.
class EmojiAtlas {
public:
    EmojiAtlas();

    const GlyphAtlas::Glyph& Get(const Font& font, uint32_t glyph);
    // None before the first of them: it takes 22 MB.
    const std::shared_ptr<const Texture>& GetTexture() const { return shared; }

private:
    GlyphAtlas::Glyph Draw(const Font& font, uint32_t glyph);

    std::shared_ptr<Texture> texture;
    std::shared_ptr<const Texture> shared;
    AtlasPacker packer;
    std::map<std::pair<const Font*, uint32_t>, GlyphAtlas::Glyph> glyphs;
};

}  // namespace Platform
