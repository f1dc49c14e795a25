#include "stage/ui/drawing/Picture.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/drawing/RoundedShape.h"

namespace Platform {

void Picture::SetSprite(std::shared_ptr<const Sprite> value) {
    if (value == sprite) return;
    sprite = std::move(value);
    MarkMesh();
    GetRect().MarkLayout();
}

const std::shared_ptr<const Texture>& Picture::GetTexture() const {
    return sprite ? sprite->texture : Graphic::GetTexture();
}

Rect Picture::Place() const {
    Rect place = GetRect().LocalRect();
    if (preservesAspect && sprite && sprite->size.x > 0.0f && sprite->size.y > 0.0f) {
        const float scale = std::min(place.width / sprite->size.x, place.height / sprite->size.y);
        const Vector2 size = sprite->size * scale, center = place.Center();
        place = {center.x - size.x / 2.0f, center.y - size.y / 2.0f, size.x, size.y};
    }
    return place;
}

bool Picture::IsStale(const Canvas& canvas) const {
    return Graphic::IsStale(canvas) || shown != GetTexture().get() || pixel != 1.0f / canvas.ScaleFactor();
}

void Picture::FillBehind(UiMesh& mesh, const Canvas& canvas) {
    const Rect place = Place();
    pixel = 1.0f / canvas.ScaleFactor();
    const auto add = [&](Vector2 offset, float softness, Color color) {
        if (color.a <= 0.0f) return;
        RoundedShape behind{.place = place, .radius = radius, .softness = softness, .pixel = pixel};
        behind.place.x += offset.x;
        behind.place.y += offset.y;
        behind.colors.upper = behind.colors.lower = color.WithAlpha(color.a * GetColor().a);
        behind.AddTo(mesh);
    };
    add(shadow.offset, shadow.softness, shadow.color);
    add({0.0f, -edge.height}, 0.0f, edge.color);
    CutToAmount(mesh, place);
}

void Picture::Fill(UiMesh& mesh, const Canvas&) {
    if (shown != GetTexture().get()) GetRect().MarkLayout();
    shown = GetTexture().get();
    if (sprite && !shown) return;  // don't draw anything while the texture is loading
    const Rect place = Place();
    if (sprite && border != Padding{}) {
        AddSliced(mesh, place);
    } else {
        RoundedShape shape{.place = place, .radius = radius, .pixel = pixel, .colors = Colors()};
        if (sprite) {
            const Vector2 middle = sprite->part.Center(), shown = sprite->part.Size() / zoom;
            shape.part = {middle.x - shown.x / 2.0f, middle.y - shown.y / 2.0f, shown.x, shown.y};
        } else {
            shape.fade = fade;
            shape.rim = rim;
        }
        shape.AddTo(mesh);
    }
    CutToAmount(mesh, place);
}

void Picture::AddSliced(UiMesh& mesh, const Rect& place) const {
    // If the borders don't fit into the rectangle, shrink all of them by the same factor.
    const float shrink = std::min({1.0f, place.width / std::max(border.left + border.right, 0.01f),
                                   place.height / std::max(border.top + border.bottom, 0.01f)});
    const Rect& part = sprite->part;
    const float u = part.width / sprite->size.x, v = part.height / sprite->size.y;
    const float columns[] = {place.XMin(), place.XMin() + border.left * shrink, place.XMax() - border.right * shrink,
                             place.XMax()};
    const ColorFlow colors = Colors();
    const float rows[] = {place.YMin(), place.YMin() + border.bottom * shrink, place.YMax() - border.top * shrink,
                          place.YMax()};
    const float us[] = {part.XMin(), part.XMin() + border.left * u, part.XMax() - border.right * u, part.XMax()};
    const float vs[] = {part.YMin(), part.YMin() + border.bottom * v, part.YMax() - border.top * v, part.YMax()};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const auto color = [&](int line) { return Color32(colors.At((rows[line] - place.y) / place.height)); };
            mesh.AddQuad(Rect::MinMax({columns[column], rows[row]}, {columns[column + 1], rows[row + 1]}),
                         Rect::MinMax({us[column], vs[row]}, {us[column + 1], vs[row + 1]}), color(row),
                         color(row + 1));
        }
    }
}

void Picture::CutToAmount(UiMesh& mesh, const Rect& place) const {
    if (fillMethod == FillMethod::Whole || fillAmount >= 1.0f) return;
    if (fillAmount <= 0.0f || mesh.vertices.empty()) return mesh.Clear();
    const float side = fillReversed ? -1.0f : 1.0f;
    if (fillMethod != FillMethod::Radial) {
        const bool across = fillMethod == FillMethod::Horizontal;
        const float length = across ? place.width : place.height, start = across ? place.x : place.y;
        const float limit = fillReversed ? start + length * (1.0f - fillAmount) : start + length * fillAmount;
        mesh.Cut(across ? Vector2{side, 0.0f} : Vector2{0.0f, side}, side * limit);
        return;
    }
    // Show only the area that a clock's hand sweeps over from the top, clockwise or backwards. Cut the left and the
    // right half separately, because a single cut can only be straight.
    const Vector2 center = place.Center();
    const float angle = fillAmount * 2.0f * std::numbers::pi_v<float>;
    const auto cut = [&](UiMesh& piece, Vector2 beyond) { piece.Cut(beyond, Dot(beyond, center)); };
    const Vector2 aheadOfHand{side * std::cos(angle), -std::sin(angle)};
    UiMesh first = mesh, second;
    cut(first, {-side, 0.0f});
    if (fillAmount <= 0.5f) {
        cut(first, aheadOfHand);
    } else {
        second = mesh;
        cut(second, {side, 0.0f});
        cut(second, aheadOfHand);
    }
    first.Append(second);
    mesh = std::move(first);
}

}  // namespace Platform
