#include "stage/ui/drawing/Icon.h"

#include <algorithm>

#include "stage/ui/Ui.h"
#include "stage/ui/drawing/Canvas.h"

namespace Platform {

void Icon::SetName(std::string value) {
    if (value == name) return;
    name = std::move(value);
    MarkMesh();
    glyph = name.empty() ? 0 : Ui::Of(GetEngine()).fonts.IconNamed(name);
}

bool Icon::IsStale(const Canvas& canvas) const {
    return Graphic::IsStale(canvas) || atlasGeneration != canvas.GetUi().glyphs.Generation();
}

void Icon::Fill(UiMesh& mesh, const Canvas& canvas) {
    Ui& ui = canvas.GetUi();
    atlasGeneration = ui.glyphs.Generation();
    if (glyph == 0) return;
    const GlyphAtlas::Glyph& drawn = ui.glyphs.Get(ui.fonts.Icons(), glyph);
    // Draw all icons at the same scale, in the middle of their rectangles.
    const Rect room = GetRect().LocalRect();
    const float size = std::min(room.width, room.height);
    const Vector2 drawnSize = drawn.place.Size() * size, corner = room.Center() - drawnSize * 0.5f;
    const ColorFlow colors = Colors();
    mesh.AddQuad({corner.x, corner.y, drawnSize.x, drawnSize.y}, drawn.part, colors.At(0.0f), colors.At(1.0f),
                 {0.5f, 0.0f, -1.0f});
}

}  // namespace Platform
