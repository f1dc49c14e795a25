#pragma once

#include "stage/ui/drawing/Graphic.h"
#include "stage/ui/layout/Layout.h"
#include "stage/ui/text/GlyphAtlas.h"
#include "stage/ui/text/TextLayout.h"

namespace Platform {

// A copy of the text behind it. Without alpha there is none.
struct TextEffect {
    Color color = Color::Clear;
    Vector2 offset;
    float width = 0.0f;     // how much wider than the text, up to a tenth of the font size
    float softness = 0.0f;  // of its edge

    friend bool operator==(const TextEffect&, const TextEffect&) = default;
};

// Where its colour flows into another one, it does so from the height of the capitals to their foot, in each line anew.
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

    // The font size at which it is shown: a smaller one than the settings' where it had to shrink.
    float UsedFontSize();
    // Of the text in one line, and of its lines at the width that it has.
    float PreferredWidth();
    float PreferredHeight();
    // The size of this text, or of another one in the same manner, broken for a width.
    Vector2 Measure(float width);
    Vector2 Measure(std::string_view other, float width) const;

    // Of its lines as they are shown, which may be more than it has room for.
    Vector2 ShownSize();
    float LineHeight();

    // Where a character stands, seen from the pivot: the middle of its left edge. For text fields.
    Vector2 PositionOf(size_t unit);
    size_t UnitAt(Vector2 point);
    // Puts a colour behind a part of the text, as where it is selected.
    void Mark(size_t begin, size_t end, Color color);

    void CalculateLayoutInput(Axis axis) override;
    float PreferredSize(Axis axis) const override { return Along(preferred, axis); }
    void OnResized() override;
    // Of its emojis, if it has any.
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
    // Calls back with each line, the place of its baseline's left end, and its glyphs from left to right.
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
