#include "stage/ui/text/GlyphAtlas.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include "stage/ui/text/Font.h"
#include "stage/ui/text/OutlineDistances.h"

namespace Platform {

namespace {

constexpr int Width = 2048, Height = 2048;

}  // namespace

GlyphAtlas::GlyphAtlas() : packer(Width, Height) { Clear(); }

void GlyphAtlas::Clear() {
    // Replace the texture instead of erasing it, because some canvases still use the old one in this frame.
    shared = texture = std::make_shared<Texture>("Glyphs", Width, Height, std::vector<uint8_t>());
    packer = AtlasPacker(Width, Height);
    glyphs.clear();
    ++generation;
}

const GlyphAtlas::Glyph& GlyphAtlas::Get(const Font& font, uint32_t glyph) {
    const uint64_t number = fonts.try_emplace(&font, fonts.size()).first->second;
    const auto [entry, added] = glyphs.try_emplace(number << 32 | glyph);
    if (!added) return entry->second;
    const uint64_t key = entry->first;
    const Glyph drawn = Draw(font, glyph);  // draw first, because this can clear `glyphs`
    return glyphs[key] = drawn;
}

GlyphAtlas::Glyph GlyphAtlas::Draw(const Font& font, uint32_t glyph) {
    FT_Face face = font.Face();
    FT_Set_Pixel_Sizes(face, 0, FontSize);
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return {};
    if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL) != 0 || face->glyph->bitmap.width == 0) return {};

    const FT_Bitmap& bitmap = face->glyph->bitmap;
    const int columns = static_cast<int>(bitmap.width) + 2 * Spread, rows = static_cast<int>(bitmap.rows) + 2 * Spread;
    auto place = packer.Add(columns + 1, rows + 1);
    if (!place) {
        Clear();
        place = packer.Add(columns + 1, rows + 1);
        if (!place) return {};
    }
    // Measure the distances in the rendered bitmap, because a glyph's vector outlines can overlap. Begin with the
    // bitmap's last row, because the first row of a texture is at the bottom.
    const std::vector<uint8_t> distances =
        OutlineDistances(bitmap.buffer + (static_cast<int>(bitmap.rows) - 1) * bitmap.pitch,
                         static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), -bitmap.pitch, Spread);
    texture->Write(place->x, place->y, columns, rows, distances.data());

    constexpr auto Size = static_cast<float>(FontSize);
    const auto width = static_cast<float>(columns), height = static_cast<float>(rows);
    return {
        {static_cast<float>(face->glyph->bitmap_left - Spread) / Size,
         (static_cast<float>(face->glyph->bitmap_top + Spread) - height) / Size, width / Size, height / Size},
        {static_cast<float>(place->x) / Width, static_cast<float>(place->y) / Height, width / Width, height / Height}};
}

}  // namespace Platform
