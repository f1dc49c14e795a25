#pragma once

#include "stage/ui/drawing/Graphic.h"
#include "stage/ui/layout/Layout.h"
#include "stage/ui/text/GlyphAtlas.h"
#include "stage/ui/text/TextLayout.h"

namespace Platform {

// An outline or shadow: a copy of the text that is drawn behind it. It isn't drawn if its colour is transparent.
struct TextEffect {
    Color color = Color::Clear;
    Vector2 offset;
    float width = 0.0f;     // how far it extends beyond the text, at most a fifth of the font size
    float softness = 0.0f;  // width of its soft edge

    friend bool operator==(const TextEffect&, const TextEffect&) = default;
};

// Draws a text. A colour gradient runs from the top of the capital letters to the baseline, separately in each line.
class Text final : public Graphic, public ILayoutElement {
public:
    Text() { SetTouchable(false); }

    const std::string& GetText() const { return text; }
    void SetText(std::string value);
    const TextSettings& Settings() const { return settings; }
    void SetSettings(const TextSettings& value);
    void SetFontSize(float size);

    const TextEffect& Outline() const { return outline; }
    void SetOutline(const TextEffect& value);
    const TextEffect& Shadow() const { return shadow; }
    void SetShadow(const TextEffect& value);

    // The font size in which the text is drawn. It's smaller than in the settings if the text had to shrink.
    float UsedFontSize();
    // The width without wrapping, and the height when wrapped to the current width.
    float PreferredWidth();
    float PreferredHeight();
    // Returns the size of this text, or of another text with the same settings, when wrapped to this width.
    Vector2 Measure(float width);
    Vector2 Measure(std::string_view other, float width) const;

    // The size of the lines as they are drawn, which may exceed the rectangle.
    Vector2 ShownSize();
    float LineHeight();

    // Returns the position of the caret before a character, relative to the pivot and in the middle of the line's
    // height. UnitAt returns the character at a point. Text fields use both; characters are counted in UTF-16 units.
    Vector2 PositionOf(size_t unit);
    size_t UnitAt(Vector2 point);
    // Draws a background behind a part of the text, such as the selection.
    void Mark(size_t begin, size_t end, Color color);

    void CalculateLayoutInput(Axis axis) override;
    float PreferredSize(Axis axis) const override { return Along(preferred, axis); }
    void OnResized() override;
    // The texture with the emojis, or null if the text has none.
    const std::shared_ptr<const Texture>& GetTexture() const override;

protected:
    void Fill(UiMesh& mesh, const Canvas& canvas) override;
    void FillBehind(UiMesh& mesh, const Canvas& canvas) override;
    bool IsStale(const Canvas& canvas) const override;

private:
    void Change();
    void Shape();
    void Fit();
    void AddGlyphs(UiMesh& mesh, const TextEffect* effect);
    void AddMark(UiMesh& mesh);
    void AddEmoji(UiMesh& mesh, const GlyphAtlas::Glyph& emoji, Vector2 at, float size);
    // Calls back with each line, the left end of its baseline, and its glyphs from left to right.
    template <class Callback>
    void ForEachLine(Callback callback);

    std::string text;
    TextSettings settings;
    TextEffect outline, shadow;
    size_t markBegin = 0, markEnd = 0;
    Color markColor;
    TextLayout layout;
    Vector2 preferred{-1.0f, -1.0f};
    float usedSize = 0.0f;
    bool shaped = false, fitted = false;
    int atlasGeneration = 0;
    bool hasEmojis = false;
};

}  // namespace Platform
