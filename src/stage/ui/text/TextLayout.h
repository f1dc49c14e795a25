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
    // The position of the text if it doesn't fill the available space: (0, 0) is the top left, and (1, 1) is the bottom
    // right.
    Vector2 alignment{0.5f, 0.5f};
    float lineSpacing = 1.0f;
    bool wraps = true;
    bool rich = true;  // the text can contain tags; see RichText
    // The smallest font size to which a text can be shrunk to make it fit. If 0, texts aren't shrunk.
    float smallestSize = 0.0f;
    // If true, a text that still doesn't fit is cut off, and ends with "...".
    bool cuts = false;

    friend bool operator==(const TextSettings&, const TextSettings&) = default;
};

// Converts a text to glyphs, and arranges them in lines. Only `Shape` is slow. Its result doesn't depend on the font
// size or the available space, so trying several font sizes is fast.
class TextLayout {
public:
    struct Glyph {
        const Font* font = nullptr;
        uint32_t glyph = 0;
        float advance = 0.0f;  // as a fraction of the text's font size, like `offset`
        Vector2 offset{};
        float scale = 1.0f;  // the glyph's font size, relative to that of the whole text
        uint32_t unit = 0;   // index of the first character that the glyph shows, in UTF-16 units
        uint16_t span = 0;
        uint8_t level = 0;  // odd if the text is read from right to left
        bool blank = false, newLine = false;
    };
    // A line of glyphs. All lengths are fractions of the font size.
    struct Line {
        size_t first = 0, end = 0;  // the line's glyphs, in reading order; `end` is excluded
        float width = 0.0f;         // without the spaces at the line's end
        float blankStart = 0.0f;    // in right-to-left text, the width of the spaces at the line's end
        float height = 0.0f;
        float baseline = 0.0f;  // distance from the top of the line; chosen so that capital letters are centred
        bool hasDots = false;   // the line ends with "...", which isn't included in its glyphs
    };

    void Shape(Fonts& fonts, std::string_view text, const TextSettings& settings);
    // Breaks the text into lines that aren't wider than `width`. Returns false if this was only possible by splitting a
    // word.
    bool Break(float width, float fontSize);
    // Finds the largest allowed font size at which the text fits, breaks the text into lines, and returns the font
    // size.
    float Fit(Vector2 room);

    const std::vector<Line>& Lines() const { return lines; }
    const std::vector<Glyph>& Glyphs() const { return glyphs; }
    const std::vector<TextSpan>& Spans() const { return content.spans; }
    const std::u16string& Units() const { return content.text; }
    // Returns the total size of all lines.
    Vector2 Size(float fontSize) const;

    // Stores the line's glyphs in `ordered`, from left to right. Replaces the previous contents.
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
    std::vector<bool> breaks;  // for each UTF-16 unit, true if a line can begin there
    std::vector<Line> lines;
};

}  // namespace Platform
