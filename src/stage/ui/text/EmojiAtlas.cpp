#include "stage/ui/text/EmojiAtlas.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include "stage/ui/text/Font.h"

namespace Platform {

namespace {

constexpr int Size = 2048, SmallerMipmaps = 2, Rim = 1 << SmallerMipmaps;

// Converts a bitmap from premultiplied to straight alpha. Transparent pixels get the average colour of the glyph,
// because texture filtering mixes a little of their colour into the edges.
Image ReadPicture(const FT_Bitmap& bitmap) {
    constexpr Color32 Nothing(0, 0, 0, 0);
    Image image(static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), Nothing);
    Color sum = Color::Clear;
    for (int y = 0; y < image.height; ++y) {
        const uint8_t* line = bitmap.buffer + (image.height - 1 - y) * bitmap.pitch;
        for (int x = 0; x < image.width; ++x, line += 4) {
            const Color pixel = Color32(line[2], line[1], line[0], line[3]);
            sum = sum + pixel;
            if (pixel.a > 0.0f) image.At(x, y) = (pixel * (1.0f / pixel.a)).WithAlpha(pixel.a);
        }
    }
    const Color32 mean = (sum * (1.0f / std::max(sum.a, 1.0f))).WithAlpha(0.0f);
    for (Color32& pixel : image.pixels) {
        if (pixel.a == 0) pixel = mean;
    }
    return image;
}

}  // namespace

EmojiAtlas::EmojiAtlas() : packer(Size, Size) {}

const GlyphAtlas::Glyph& EmojiAtlas::Get(const Font& font, uint32_t glyph) {
    const auto [entry, added] = glyphs.try_emplace({&font, glyph});
    if (added) entry->second = Draw(font, glyph);
    return entry->second;
}

GlyphAtlas::Glyph EmojiAtlas::Draw(const Font& font, uint32_t glyph) {
    FT_Face face = font.Face();
    if (FT_Load_Glyph(face, glyph, FT_LOAD_COLOR) != 0 || face->glyph->bitmap.pixel_mode != FT_PIXEL_MODE_BGRA)
        return {};
    const auto em = static_cast<float>(face->size->metrics.y_ppem);
    const FT_Bitmap& bitmap = face->glyph->bitmap;
    const Rect place{static_cast<float>(face->glyph->bitmap_left) / em,
                     (static_cast<float>(face->glyph->bitmap_top) - static_cast<float>(bitmap.rows)) / em,
                     static_cast<float>(bitmap.width) / em, static_cast<float>(bitmap.rows) / em};
    // Use half of the bitmap's size, which is still twice the size at which texts show emojis.
    const Image image = Halve(ReadPicture(bitmap));

    const auto aligned = [](int length) { return (length + 3 * Rim - 1) / Rim * Rim; };
    Image framed(aligned(image.width), aligned(image.height), image.At(0, 0));
    for (int y = 0; y < image.height; ++y) {
        for (int x = 0; x < image.width; ++x) framed.At(x + Rim, y + Rim) = image.At(x, y);
    }
    // The atlas has space for about 600 emojis. When it is full, further emojis are invisible.
    const auto at = packer.Add(framed.width, framed.height);
    if (!at) return {};
    if (!texture) shared = texture = std::make_shared<Texture>("Emojis", Size, Size, SmallerMipmaps);
    texture->Write(at->x, at->y, framed.width, framed.height, framed.pixels.data());
    const auto share = [](int pixels) { return static_cast<float>(pixels) / Size; };
    return {place, {share(at->x + Rim), share(at->y + Rim), share(image.width), share(image.height)}};
}

}  // namespace Platform
