#pragma once

#include "stage/ui/drawing/Graphic.h"
#include "stage/ui/drawing/Sprite.h"
#include "stage/ui/layout/Layout.h"

namespace Platform {

enum class FillMethod { Whole, Horizontal, Vertical, Radial };

// Something like the shape itself behind it: a soft shadow.
struct ShapeShadow {
    Color color = Color::Clear;
    Vector2 offset;
    float softness = 0.0f;

    friend bool operator==(const ShapeShadow&, const ShapeShadow&) = default;
};

// The same shape once more, lower and hard: what can be pressed stands on one.
struct ShapeEdge {
    float height = 0.0f;
    Color color = Color::Clear;

    friend bool operator==(const ShapeEdge&, const ShapeEdge&) = default;
};

// A picture, or a plain shape where it has none. Corners can be round.
class Picture final : public Graphic, public ILayoutElement {
public:
    const std::shared_ptr<const Sprite>& GetSprite() const { return sprite; }
    void SetSprite(std::shared_ptr<const Sprite> value);

    // Shows the whole picture within the rectangle, in its own shape.
    void SetPreservesAspect(bool value) { Change(preservesAspect, value); }
    // Shows the middle of the picture, this many times as large.
    void SetZoom(float value) { Change(zoom, value); }
    // Of the picture: these edges keep their size while the middle is stretched. In the picture's pixels.
    void SetBorder(const Padding& value) { Change(border, value); }

    float Radius() const { return radius; }
    // More than half of the shorter side: a circle or a capsule.
    void SetRadius(float value) { Change(radius, value); }
    const ShapeShadow& Shadow() const { return shadow; }
    void SetShadow(const ShapeShadow& value) { Change(shadow, value); }
    const ShapeEdge& Edge() const { return edge; }
    void SetEdge(const ShapeEdge& value) { Change(edge, value); }
    // Of a plain shape: fades away over so much of its outer part, down to a glow.
    void SetFade(float value) { Change(fade, value); }
    // Of a plain shape: only a band along its edge, this wide. 0: all of it.
    void SetRim(float value) { Change(rim, value); }

    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float value) { Change(fillAmount, Mathf::Clamp01(value)); }
    // Horizontal: from the left; vertical: from below; radial: clockwise from the top. Or the other way round.
    void SetFillMethod(FillMethod method, bool reversed = false) {
        Change(fillMethod, method);
        Change(fillReversed, reversed);
    }

    // Its edge is felt as it is seen.
    bool IsHitBy(Vector2 point) const override {
        return Graphic::IsHitBy(point) || Graphic::IsHitBy({point.x, point.y + edge.height});
    }
    const std::shared_ptr<const Texture>& GetTexture() const override;
    bool SetAnimated(std::string_view property, float value) override {
        if (property != "fill") return Graphic::SetAnimated(property, value);
        SetFillAmount(value);
        return true;
    }
    float PreferredSize(Axis axis) const override {
        return sprite && sprite->texture ? Along(sprite->size, axis) : -1.0f;
    }

protected:
    void Fill(UiMesh& mesh, const Canvas& canvas) override;
    void FillBehind(UiMesh& mesh, const Canvas& canvas) override;
    // Its picture may have arrived, or a pixel have another size.
    bool IsStale(const Canvas& canvas) const override;

private:
    template <class T>
    void Change(T& field, const T& value) {
        if (field == value) return;
        field = value;
        MarkMesh();
    }
    Rect Place() const;
    void AddSliced(UiMesh& mesh, const Rect& place) const;
    void CutToAmount(UiMesh& mesh, const Rect& place) const;

    std::shared_ptr<const Sprite> sprite;
    const Texture* shown = nullptr;
    float pixel = 0.0f;  // of the canvas, as wide as the edge of a shape
    bool preservesAspect = false;
    float zoom = 1.0f;
    Padding border;
    float radius = 0.0f, fade = 0.0f, rim = 0.0f;
    ShapeShadow shadow;
    ShapeEdge edge;
    float fillAmount = 1.0f;
    FillMethod fillMethod = FillMethod::Whole;
    bool fillReversed = false;
};

}  // namespace Platform
