#pragma once

#include <string_view>
#include <vector>

#include "platform/math/Vector2.h"
#include "stage/ui/text/Font.h"
#include "stage/ui/text/RichText.h"

namespace Platform {

struct TextSettings {
    FontWeight weight = FontWeight::Regular;
    float fontSize = 36.0f;
    // (0, 0) is top left, (1, 1) is bottom right.
    Vector2 alignment{0.5f, 0.5f};
    float lineSpacing = 1.0f;
    bool wraps = true;
    bool rich = true;  // parses tags, see RichText
    // If greater than 0, a text that doesn't fit shrinks, but not below this font size.
    float smallestSize = 0.0f;
    // Cuts off text that still doesn't fit, and ends it with "...".
    bool cuts = false;

    friend bool operator==(const TextSettings&, const TextSettings&) = default;
};

// Converts a text to glyphs and arranges them in lines. Shape doesn't depend on the font size or the available space,
// so trying several sizes is cheap.
class TextLayout {
public:
    struct Glyph {
        const Font* font = nullptr;
        uint32_t glyph = 0;
        float advance = 0.0f;  // like `offset`, in fractions of the text's font size
        Vector2 offset{};
        float scale = 1.0f;  // font size of the glyph relative to the text's
        uint32_t unit = 0;   // index of the first character that it shows, in UTF-16 units
        uint16_t span = 0;
        uint8_t level = 0;  // odd for right-to-left text
        bool blank = false, newLine = false;
    };
    // Lengths are in fractions of the font size.
    struct Line {
        size_t first = 0, end = 0;  // range of glyphs, in reading order
        float width = 0.0f;         // without spaces at the line's end
        float blankStart = 0.0f;    // width of these spaces if they are at the left
        float height = 0.0f;
        float baseline = 0.0f;  // distance from the line's top; capital letters are centred vertically
        bool hasDots = false;   // ends with "...", which isn't part of its glyphs
    };

    void Shape(Fonts& fonts, std::string_view text, const TextSettings& settings);
    // Breaks the text into lines of at most this width. Returns false if a word had to be broken.
    bool Break(float width, float fontSize);
    // Breaks the text into lines at the largest allowed font size at which it fits, and returns that size.
    float Fit(Vector2 room);

    const std::vector<Line>& Lines() const { return lines; }
    const std::vector<Glyph>& Glyphs() const { return glyphs; }
    const std::vector<TextSpan>& Spans() const { return content.spans; }
    const std::u16string& Units() const { return content.text; }
    // The size of the current lines.
    Vector2 Size(float fontSize) const;

    // Replaces the contents of `ordered` by the line's glyphs from left to right.
    void OrderLine(const Line& line, std::vector<const Glyph*>& ordered) const;

private:
    void ShapeRun(size_t begin, size_t end, const Font& font, size_t span, uint8_t level);
    void ShapeDots();
    void FindBreaks();
    void AddLine(size_t first, size_t end);
    float FindSize(Vector2 room);
    void Cut(Vector2 room);

    TextSettings settings;
    const Font* mainFont = nullptr;
    RichText::Result content;
    std::vector<Glyph> glyphs, dots;
    std::vector<bool> breaks;  // whether a line may begin at this UTF-16 index
    std::vector<Line> lines;
};

}  // namespace Platform
