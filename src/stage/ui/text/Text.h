#pragma once

#include "stage/ui/drawing/Graphic.h"
#include "stage/ui/layout/Layout.h"
#include "stage/ui/text/GlyphAtlas.h"
#include "stage/ui/text/TextLayout.h"

namespace Platform {

// An outline or a shadow, which is a copy of a text that is drawn behind the text itself. If the copy's colour is
// transparent, nothing is drawn.
struct TextEffect {
    Color color = Color::Clear;
    Vector2 offset;
    float width = 0.0f;     // how far it reaches beyond the text; at most a fifth of the font size
    float softness = 0.0f;  // the width of its soft edge

    friend bool operator==(const TextEffect&, const TextEffect&) = default;
};

// Shows a text. If its colour is a gradient, the gradient goes from the top of the capital letters to the baseline in
// each line.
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

    // Returns the font size at which the text is drawn. This can be less than the size in the settings, if the text was
    // shrunk to fit.
    float UsedFontSize();
    // PreferredWidth returns the text's width without wrapping. PreferredHeight returns its height when it is wrapped
    // to the current width.
    float PreferredWidth();
    float PreferredHeight();
    // Returns the size that a text has when it is wrapped to this width. The first function measures this text. The
    // second one measures a different text with the same settings.
    Vector2 Measure(float width);
    Vector2 Measure(std::string_view other, float width) const;

    // Returns the size of the text as it is drawn. It can be larger than the rectangle.
    Vector2 ShownSize();
    float LineHeight();

    // PositionOf returns the position of the caret in front of a character, relative to the pivot and in the middle of
    // the line's height. UnitAt returns the character at a point. Both count characters in UTF-16 units.
    Vector2 PositionOf(size_t unit);
    size_t UnitAt(Vector2 point);
    // Draws a coloured background behind a part of the text. Text fields use this for the selection.
    void Mark(size_t begin, size_t end, Color color);

    void CalculateLayoutInput(Axis axis) override;
    float PreferredSize(Axis axis) const override { return Along(preferred, axis); }
    void OnResized() override;
    // Returns the texture that contains the emojis, or null if there are none in the text.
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
    // Calls the callback for each line. The arguments are the line, the left end of its baseline, and its glyphs from
    // left to right.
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
