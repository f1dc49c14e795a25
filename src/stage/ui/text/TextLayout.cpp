#include "stage/ui/text/TextLayout.h"

#include <hb.h>
#include <unicode/brkiter.h>
#include <unicode/ubidi.h>
#include <unicode/utf16.h>

#include <algorithm>
#include <cmath>
#include <limits>
#include <memory>

#include "platform/math/Mathf.h"

namespace Platform {

namespace {

constexpr Vector2 Tolerance{0.5f, 0.5f};  // a text still fits if it exceeds the available space by this much

bool ReadsFromRight(char16_t unit) { return (unit >= 0x590 && unit < 0x900) || (unit >= 0xFB1D && unit < 0xFF00); }

// Returns the bidirectional level of each UTF-16 unit. Even levels are read from left to right, and odd levels from
// right to left.
std::vector<uint8_t> FindLevels(const std::u16string& text) {
    std::vector<uint8_t> levels(text.size(), 0);
    if (std::ranges::none_of(text, ReadsFromRight)) return levels;
    const std::unique_ptr<UBiDi, void (*)(UBiDi*)> paragraph(ubidi_open(), ubidi_close);
    UErrorCode error = U_ZERO_ERROR;
    ubidi_setPara(paragraph.get(), text.data(), static_cast<int32_t>(text.size()), UBIDI_DEFAULT_LTR, nullptr, &error);
    const UBiDiLevel* found = ubidi_getLevels(paragraph.get(), &error);
    if (U_SUCCESS(error)) std::copy_n(found, text.size(), levels.begin());
    return levels;
}

bool JoinsBefore(char32_t character) {
    const int type = u_charType(static_cast<UChar32>(character));
    return type == U_NON_SPACING_MARK || type == U_ENCLOSING_MARK || type == U_FORMAT_CHAR ||
           type == U_COMBINING_SPACING_MARK;
}

}  // namespace

void TextLayout::Shape(Fonts& fonts, std::string_view text, const TextSettings& usedSettings) {
    settings = usedSettings;
    content = settings.rich ? RichText::Read(text) : RichText::Plain(text);
    mainFont = &fonts.Get(settings.weight);
    glyphs.clear();
    lines.clear();
    const std::u16string& units = content.text;
    const std::vector<uint8_t> levels = FindLevels(units);

    // Convert characters to glyphs in runs. All characters of a run have the same font, format and direction.
    size_t begin = 0, span = 0;
    const Font* font = nullptr;
    for (size_t at = 0; at < units.size();) {
        size_t next = at;
        UChar32 character = 0;
        U16_NEXT(units.data(), next, units.size(), character);
        while (content.spans[span].end <= at) ++span;
        const bool bolder = content.spans[span].bold && settings.weight == FontWeight::Regular;
        const FontWeight weight = bolder ? FontWeight::Bold : settings.weight;
        const Font* wanted = font && JoinsBefore(static_cast<char32_t>(character))
                                 ? font
                                 : &fonts.For(static_cast<char32_t>(character), weight);
        size_t end = next;
        while (end < units.size() && units[at] != '\n') {
            size_t behind = end;
            U16_NEXT(units.data(), behind, units.size(), character);
            if (character == '\n' || end >= content.spans[span].end || levels[end] != levels[at]) break;
            if (!JoinsBefore(static_cast<char32_t>(character)) &&
                &fonts.For(static_cast<char32_t>(character), weight) != wanted) {
                break;
            }
            end = behind;
        }
        font = wanted;
        begin = at;
        if (units[begin] == '\n') {
            glyphs.push_back({.font = font,
                              .unit = static_cast<uint32_t>(begin),
                              .span = static_cast<uint16_t>(span),
                              .blank = true,
                              .newLine = true});
        } else {
            ShapeRun(begin, end, *font, span, levels[begin]);
        }
        at = end;
    }
    if (settings.cuts) ShapeDots();
    FindBreaks();
}

// Creates the glyphs of the "..." that ends a shortened text. Shapes them together with the text before them.
void TextLayout::ShapeDots() {
    const size_t length = content.text.size(), own = glyphs.size();
    content.text += u"...";
    ShapeRun(length, content.text.size(), *mainFont, content.spans.size() - 1, 0);
    content.text.resize(length);
    dots.assign(glyphs.begin() + static_cast<std::ptrdiff_t>(own), glyphs.end());
    glyphs.resize(own);
}

void TextLayout::ShapeRun(size_t begin, size_t end, const Font& font, size_t span, uint8_t level) {
    static hb_buffer_t* const buffer = hb_buffer_create();
    hb_buffer_clear_contents(buffer);
    const std::u16string& units = content.text;
    hb_buffer_add_utf16(buffer, reinterpret_cast<const uint16_t*>(units.data()), static_cast<int>(units.size()),
                        static_cast<unsigned>(begin), static_cast<int>(end - begin));
    hb_buffer_set_direction(buffer, level % 2 == 1 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(font.Shaper(), buffer, nullptr, 0);

    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
    const float scale = content.spans[span].size.value_or(settings.fontSize) / settings.fontSize;
    const float unit = scale / font.UnitsPerEm();
    const size_t first = glyphs.size();
    for (unsigned i = 0; i < count; ++i) {
        // If the font doesn't contain a combining mark, skip the mark. Otherwise, a box would cover the letter to which
        // it belongs. This letter is the previous glyph in reading order.
        const unsigned letter = level % 2 == 1 ? i + 1 : i - 1;
        if (infos[i].codepoint == 0 && letter < count && infos[letter].cluster == infos[i].cluster) continue;
        const char16_t shown = units[infos[i].cluster];
        glyphs.push_back({.font = &font,
                          .glyph = infos[i].codepoint,
                          .advance = static_cast<float>(positions[i].x_advance) * unit,
                          .offset = {static_cast<float>(positions[i].x_offset) * unit,
                                     static_cast<float>(positions[i].y_offset) * unit},
                          .scale = scale,
                          .unit = infos[i].cluster,
                          .span = static_cast<uint16_t>(span),
                          .level = level,
                          .blank = u_isUWhiteSpace(shown) != 0});
    }
    // HarfBuzz returns the glyphs from left to right. Reverse those of right-to-left text, because glyphs are stored in
    // reading order.
    if (level % 2 == 1) std::reverse(glyphs.begin() + static_cast<std::ptrdiff_t>(first), glyphs.end());
}

void TextLayout::FindBreaks() {
    breaks.assign(content.text.size() + 1, false);
    if (!settings.wraps) return;
    static const std::unique_ptr<icu::BreakIterator> iterator = [] {
        UErrorCode error = U_ZERO_ERROR;
        return std::unique_ptr<icu::BreakIterator>(
            icu::BreakIterator::createLineInstance(icu::Locale::getRoot(), error));
    }();
    const icu::UnicodeString text(false, content.text.data(), static_cast<int32_t>(content.text.size()));
    iterator->setText(text);
    for (int32_t at = iterator->first(); at != icu::BreakIterator::DONE; at = iterator->next()) {
        breaks[static_cast<size_t>(at)] = true;
    }
}

void TextLayout::AddLine(size_t first, size_t end) {
    Line line{.first = first, .end = end};
    float scale = first == end ? 1.0f : 0.0f, x = 0.0f;
    for (size_t i = first; i < end; ++i) {
        x += glyphs[i].advance;
        scale = std::max(scale, glyphs[i].scale);
        if (!glyphs[i].blank) line.width = x;
    }
    if (end > first && glyphs[end - 1].level % 2 == 1) line.blankStart = x - line.width;
    line.height = mainFont->LineHeight() * settings.lineSpacing * scale;
    line.baseline = (line.height + mainFont->CapitalHeight() * scale) / 2.0f;
    lines.push_back(line);
}

bool TextLayout::Break(float width, float fontSize) {
    lines.clear();
    const float room = settings.wraps ? width / fontSize + 0.001f : std::numeric_limits<float>::infinity();
    bool whole = true;
    size_t first = 0, lastBreak = 0;
    float x = 0.0f;
    for (size_t i = 0; i < glyphs.size(); ++i) {
        const Glyph& glyph = glyphs[i];
        if (glyph.newLine) {
            AddLine(first, i);
            first = lastBreak = i + 1;
            x = 0.0f;
            continue;
        }
        if (breaks[glyph.unit] && (i == 0 || glyphs[i - 1].unit != glyph.unit)) lastBreak = i;
        x += glyph.advance;
        if (x <= room || glyph.blank || i == first) continue;
        if (lastBreak <= first) {
            whole = false;
            lastBreak = i;
        }
        AddLine(first, lastBreak);
        first = lastBreak;
        x = 0.0f;
        i = first - 1;  // continue with the first glyph of the new line
    }
    AddLine(first, glyphs.size());  // an empty text also has a line
    return whole;
}

float TextLayout::Fit(Vector2 room) {
    const float fontSize = FindSize(room);
    if (settings.cuts) Cut((room + Tolerance) / fontSize);
    return fontSize;
}

void TextLayout::Cut(Vector2 room) {
    float height = Size(1.0f).y;
    if (Size(1.0f).x <= room.x && height <= room.y) return;
    for (; lines.size() > 1 && height > room.y; lines.pop_back()) height -= lines.back().height;
    const Line last = lines.back();
    float dotsWidth = 0.0f;
    for (const Glyph& dot : dots) dotsWidth += dot.advance;
    // Cut off the text only after a complete character that isn't a space.
    const auto mayEndAt = [&](size_t end) {
        return !glyphs[end - 1].blank && (end == glyphs.size() || glyphs[end].unit != glyphs[end - 1].unit);
    };
    for (size_t end = last.end;; --end) {
        lines.pop_back();
        AddLine(last.first, end);
        if (end == last.first || (mayEndAt(end) && lines.back().width + dotsWidth <= room.x)) break;
    }
    lines.back().width += dotsWidth;
    lines.back().hasDots = true;
}

float TextLayout::FindSize(Vector2 room) {
    const auto fits = [&](float fontSize) {
        const bool whole = Break(room.x, fontSize);
        const Vector2 size = Size(fontSize);
        return whole && size.x <= room.x + Tolerance.x && size.y <= room.y + Tolerance.y;
    };
    if (settings.smallestSize <= 0.0f || settings.smallestSize >= settings.fontSize || fits(settings.fontSize)) {
        Break(room.x, settings.fontSize);
        return settings.fontSize;
    }
    float smaller = settings.smallestSize, larger = settings.fontSize;
    while (larger - smaller > 0.5f) {
        const float middle = (smaller + larger) / 2.0f;
        (fits(middle) ? smaller : larger) = middle;
    }
    Break(room.x, smaller);
    return smaller;
}

Vector2 TextLayout::Size(float fontSize) const {
    Vector2 size;
    for (const Line& line : lines) {
        size.x = std::max(size.x, line.width);
        size.y += line.height;
    }
    return size * fontSize;
}

void TextLayout::OrderLine(const Line& line, std::vector<const Glyph*>& ordered) const {
    ordered.clear();
    int highest = 0;
    for (size_t i = line.first; i < line.end; ++i) {
        ordered.push_back(&glyphs[i]);
        highest = std::max<int>(highest, glyphs[i].level);
    }
    // To get the order from left to right, begin with the highest level. For each level, reverse all runs of glyphs
    // that have this level or a higher one.
    for (int level = highest; level > 0; --level) {
        for (auto at = ordered.begin(); at != ordered.end();) {
            const auto below = [level](const Glyph* glyph) { return glyph->level < level; };
            const auto begin = std::find_if_not(at, ordered.end(), below);
            at = std::find_if(begin, ordered.end(), below);
            std::reverse(begin, at);
        }
    }
    if (!line.hasDots) return;
    const bool endsAtTheLeft = line.end > line.first && glyphs[line.end - 1].level % 2 == 1;
    for (const Glyph& dot : dots) ordered.insert(endsAtTheLeft ? ordered.begin() : ordered.end(), &dot);
}

}  // namespace Platform
