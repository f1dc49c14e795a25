#include "stage/ui/text/Text.h"

#include <unicode/ubidi.h>

#include <algorithm>
#include <limits>

#include "stage/ui/Ui.h"
#include "stage/ui/drawing/Canvas.h"

namespace Platform {

void Text::Change() {
    shaped = fitted = false;
    MarkMesh();
    GetRect().MarkLayout();
}

void Text::SetText(std::string value) {
    if (value == text) return;
    text = std::move(value);
    Change();
}

void Text::SetSettings(const TextSettings& value) {
    if (value == settings) return;
    settings = value;
    Change();
}

void Text::SetFontSize(float size) {
    TextSettings changed = settings;
    changed.fontSize = size;
    SetSettings(changed);
}

void Text::SetOutline(const TextEffect& value) {
    if (value == outline) return;
    outline = value;
    MarkMesh();
}

void Text::SetShadow(const TextEffect& value) {
    if (value == shadow) return;
    shadow = value;
    MarkMesh();
}

void Text::OnResized() {
    fitted = false;
    MarkMesh();
}

void Text::Shape() {
    if (shaped) return;
    shaped = true;
    fitted = false;
    layout.Shape(Ui::Of(GetEngine()).fonts, text, settings);
}

void Text::Fit() {
    Shape();
    if (fitted) return;
    fitted = true;
    usedSize = layout.Fit(GetRect().Size());
}

float Text::UsedFontSize() {
    Fit();
    return usedSize;
}

Vector2 Text::ShownSize() {
    Fit();
    return layout.Size(usedSize);
}

float Text::LineHeight() {
    Fit();
    return layout.Lines().front().height * usedSize;
}

Vector2 Text::Measure(float width) {
    Shape();
    fitted = false;
    layout.Break(width, settings.fontSize);
    return layout.Size(settings.fontSize);
}

Vector2 Text::Measure(std::string_view other, float width) const {
    TextLayout measured;
    measured.Shape(Ui::Of(GetEngine()).fonts, other, settings);
    measured.Break(width, settings.fontSize);
    return measured.Size(settings.fontSize);
}

float Text::PreferredWidth() { return Measure(std::numeric_limits<float>::infinity()).x; }

float Text::PreferredHeight() { return Measure(GetRect().Size().x).y; }

void Text::CalculateLayoutInput(Axis axis) {
    Along(preferred, axis) = axis == Axis::Horizontal ? PreferredWidth() : PreferredHeight();
}

template <class Callback>
void Text::ForEachLine(Callback callback) {
    Fit();
    const Rect room = GetRect().LocalRect();
    const float height = layout.Size(usedSize).y;
    float top = room.YMax() - (room.height - height) * settings.alignment.y;
    static std::vector<const TextLayout::Glyph*> ordered;
    for (const TextLayout::Line& line : layout.Lines()) {
        const float left =
            room.x + (room.width - line.width * usedSize) * settings.alignment.x - line.blankStart * usedSize;
        layout.OrderLine(line, ordered);
        callback(line, Vector2{left, top - line.baseline * usedSize}, ordered);
        top -= line.height * usedSize;
    }
}

namespace {

// Adds a glyph with a vertical colour gradient. The gradient goes from the top of the capital letters to the baseline.
// Above and below, the colour doesn't change.
void AddFlowing(UiMesh& mesh, const Rect& place, const Rect& part, const ColorFlow& colors, float foot, float capitals,
                Vector3 normal) {
    const float cuts[] = {place.YMin(), std::clamp(foot, place.YMin(), place.YMax()),
                          std::clamp(foot + capitals, place.YMin(), place.YMax()), place.YMax()};
    const auto color = [&](float y) { return Color32(colors.At((y - foot) / capitals)); };
    for (size_t i = 0; i < 3; ++i) {
        const float low = cuts[i], high = cuts[i + 1];
        if (high <= low) continue;
        const float perUnit = part.height / place.height;
        mesh.AddQuad({place.x, low, place.width, high - low},
                     {part.x, part.y + (low - place.y) * perUnit, part.width, (high - low) * perUnit}, color(low),
                     color(high), normal);
    }
}

}  // namespace

void Text::AddGlyphs(UiMesh& mesh, const TextEffect* effect) {
    Ui& ui = Ui::Of(GetEngine());
    GlyphAtlas& atlas = ui.glyphs;
    const float reach = 2.0f * GlyphAtlas::Reach * usedSize;
    Vector3 normal{0.5f, 0.0f, -1.0f};
    if (effect) {
        normal.x = std::max(0.04f, 0.5f - effect->width / reach);
        normal.y = effect->softness / reach;
    }
    const ColorFlow colors = Colors();
    ForEachLine([&](const TextLayout::Line&, Vector2 pen, const std::vector<const TextLayout::Glyph*>& glyphs) {
        if (effect) pen += effect->offset;
        for (const TextLayout::Glyph* glyph : glyphs) {
            if (glyph->font->IsColored()) {
                const Vector2 at = pen + glyph->offset * usedSize;
                const float size = usedSize * glyph->scale;
                if (!effect) AddEmoji(mesh, ui.emojis.Get(*glyph->font, glyph->glyph), at, size);
            } else if (!glyph->blank) {
                const GlyphAtlas::Glyph& drawn = atlas.Get(*glyph->font, glyph->glyph);
                const Vector2 at = pen + glyph->offset * usedSize;
                const float size = usedSize * glyph->scale;
                Color color = colors.upper;
                const auto& own = layout.Spans()[glyph->span].color;
                if (own) color = own->WithAlpha(own->a * GetColor().a);
                if (effect) color = effect->color.WithAlpha(effect->color.a * (own ? color.a : GetColor().a));
                const Rect place{at.x + drawn.place.x * size, at.y + drawn.place.y * size, drawn.place.width * size,
                                 drawn.place.height * size};
                if (place.width > 0.0f && !own && !effect && !colors.IsEven()) {
                    AddFlowing(mesh, place, drawn.part, colors, at.y, glyph->font->CapitalHeight() * size, normal);
                } else if (place.width > 0.0f) {
                    mesh.AddQuad(place, drawn.part, color, normal);
                }
            }
            pen.x += glyph->advance * usedSize;
        }
    });
}

void Text::AddEmoji(UiMesh& mesh, const GlyphAtlas::Glyph& emoji, Vector2 at, float size) {
    if (emoji.place.width <= 0.0f) return;
    hasEmojis = true;
    mesh.AddQuad(
        {at.x + emoji.place.x * size, at.y + emoji.place.y * size, emoji.place.width * size, emoji.place.height * size},
        emoji.part, Color::White.WithAlpha(GetColor().a));
}

const std::shared_ptr<const Texture>& Text::GetTexture() const {
    return hasEmojis ? Ui::Of(GetEngine()).emojis.GetTexture() : Graphic::GetTexture();
}

void Text::Mark(size_t begin, size_t end, Color color) {
    if (begin == markBegin && end == markEnd && color == markColor) return;
    markBegin = begin;
    markEnd = end;
    markColor = color;
    MarkMesh();
}

void Text::AddMark(UiMesh& mesh) {
    if (markBegin == markEnd) return;
    ForEachLine([&](const TextLayout::Line& line, Vector2 pen, const std::vector<const TextLayout::Glyph*>& glyphs) {
        const float height = line.height * usedSize, bottom = pen.y + line.baseline * usedSize - height;
        for (const TextLayout::Glyph* glyph : glyphs) {
            const float width = glyph->advance * usedSize;
            if (glyph->unit >= markBegin && glyph->unit < markEnd)
                mesh.AddQuad({pen.x, bottom, width, height}, Rect::MinMax(UiMesh::NoPicture, UiMesh::NoPicture),
                             markColor);
            pen.x += width;
        }
    });
}

void Text::FillBehind(UiMesh& mesh, const Canvas& canvas) {
    Fit();
    // Remember the atlas's generation before adding glyphs. If the atlas is cleared meanwhile, the generation changes,
    // so the text will be drawn again.
    atlasGeneration = canvas.GetUi().glyphs.Generation();
    AddMark(mesh);
    if (shadow.color.a > 0.0f) AddGlyphs(mesh, &shadow);
    if (outline.color.a > 0.0f) AddGlyphs(mesh, &outline);
}

void Text::Fill(UiMesh& mesh, const Canvas&) {
    hasEmojis = false;
    AddGlyphs(mesh, nullptr);
}

bool Text::IsStale(const Canvas& canvas) const {
    return Graphic::IsStale(canvas) || atlasGeneration != canvas.GetUi().glyphs.Generation();
}

namespace {

// Returns the index of the first character that a glyph shows. For the position after the last glyph, returns the
// length of the text.
size_t UnitOf(const TextLayout& layout, size_t glyph) {
    return glyph < layout.Glyphs().size() ? layout.Glyphs()[glyph].unit : layout.Units().size();
}

bool IsFromRight(const TextLayout::Glyph& glyph) { return glyph.level % 2 == 1; }

// Returns true if this line belongs to a paragraph that is read from right to left. Then the line ends at the left,
// even if its last word has a different direction.
bool EndsAtTheLeft(const TextLayout& layout, const TextLayout::Line& line) {
    const std::u16string_view text = layout.Units();
    std::u16string_view paragraph = text.substr(text.substr(0, UnitOf(layout, line.first)).rfind('\n') + 1);
    paragraph = paragraph.substr(0, paragraph.find('\n'));
    return ubidi_getBaseDirection(paragraph.data(), static_cast<int32_t>(paragraph.size())) == UBIDI_RTL;
}

}  // namespace

Vector2 Text::PositionOf(size_t unit) {
    Vector2 found;
    ForEachLine([&](const TextLayout::Line& line, Vector2 pen, const std::vector<const TextLayout::Glyph*>& glyphs) {
        if (UnitOf(layout, line.first) > unit) return;
        found = {pen.x, pen.y + (line.baseline - line.height / 2.0f) * usedSize};
        if (glyphs.empty()) return;
        // Find the glyph next to the caret. This is the previous glyph in reading order, or, at the beginning of a
        // line, the first one.
        size_t next = line.first;
        while (next < line.end && layout.Glyphs()[next].unit < unit) ++next;
        const bool isFirst = next == line.first;
        const TextLayout::Glyph& beside = layout.Glyphs()[isFirst ? next : next - 1];
        for (const auto* glyph = glyphs.data(); *glyph != &beside; ++glyph) found.x += (*glyph)->advance * usedSize;
        if (IsFromRight(beside) == isFirst) found.x += beside.advance * usedSize;
    });
    return found;
}

size_t Text::UnitAt(Vector2 point) {
    size_t found = 0;
    const std::vector<TextLayout::Glyph>& all = layout.Glyphs();
    ForEachLine([&](const TextLayout::Line& line, Vector2 pen, const std::vector<const TextLayout::Glyph*>& glyphs) {
        if (line.first > 0 && point.y > pen.y + line.baseline * usedSize) return;
        // If a line was wrapped after a space, the position after this space belongs to the next line.
        const size_t end = line.end < all.size() && !all[line.end].newLine ? line.end - 1 : line.end;
        // If the point is to the left or right of the line, return the line's beginning or end. Which of them it is
        // depends on the paragraph's direction.
        found = UnitOf(layout, (point.x < pen.x) == EndsAtTheLeft(layout, line) ? end : line.first);
        for (const TextLayout::Glyph* glyph : glyphs) {
            const float left = pen.x, width = glyph->advance * usedSize;
            pen.x += width;
            if (point.x < left || point.x >= pen.x) continue;
            const bool isBehind = (point.x > left + width / 2.0f) != IsFromRight(*glyph);
            found = UnitOf(layout, std::min(static_cast<size_t>(glyph - all.data()) + (isBehind ? 1 : 0), end));
        }
    });
    return found;
}

}  // namespace Platform
