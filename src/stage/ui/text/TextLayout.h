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
    // 0: left and up, 1: right and down.
    Vector2 alignment{0.5f, 0.5f};
    float lineSpacing = 1.0f;
    bool wraps = true;
    bool rich = true;  // reads marks; see RichText
    // Shrinks the text until it fits its room, down to this font size. 0: keeps its size.
    float smallestSize = 0.0f;
    // What has no room even so is left out, and dots tell that more follows.
    bool cuts = false;

    friend bool operator==(const TextSettings&, const TextSettings&) = default;
};

// A text as glyphs in lines. Shaping does not depend on the room or the font size, so that fitting is cheap.
class TextLayout {
public:
    struct Glyph {
        const Font* font = nullptr;
        uint32_t glyph = 0;
        float advance = 0.0f;  // this and the offset as shares of the text's font size
        Vector2 offset{};
        float scale = 1.0f;  // its own size, as a share of the text's
        uint32_t unit = 0;   // the place in the text of the first character that it shows
        uint16_t span = 0;
        uint8_t level = 0;  // odd: from right to left
        bool blank = false, newLine = false;
    };
    // Lengths as shares of the font size.
    struct Line {
        size_t first = 0, end = 0;  // glyphs, in the order of reading
        float width = 0.0f;         // without blanks at its end
        float blankStart = 0.0f;    // those blanks, where the line ends at the left
        float height = 0.0f;
        float baseline = 0.0f;  // below the line's upper edge; capitals stand in the middle of a line
        bool hasDots = false;   // at its end; they are none of its glyphs
    };

    void Shape(Fonts& fonts, std::string_view text, const TextSettings& settings);
    // Breaks the text into lines for a width. Tells whether that went without breaking a word.
    bool Break(float width, float fontSize);
    // Breaks it at the largest font size, up to the settings', at which all of it has room. Returns that size.
    float Fit(Vector2 room);

    const std::vector<Line>& Lines() const { return lines; }
    const std::vector<Glyph>& Glyphs() const { return glyphs; }
    const std::vector<TextSpan>& Spans() const { return content.spans; }
    const std::u16string& Units() const { return content.text; }
    // Of the lines as they are broken.
    Vector2 Size(float fontSize) const;

    // A line's glyphs from left to right.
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
    std::vector<bool> breaks;  // whether a line may begin at a unit
    std::vector<Line> lines;
};

}  // namespace Platform
