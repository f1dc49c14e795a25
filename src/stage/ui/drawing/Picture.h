#pragma once

#include "stage/ui/drawing/Graphic.h"
#include "stage/ui/drawing/Sprite.h"
#include "stage/ui/layout/Layout.h"

namespace Platform {

enum class FillMethod { Whole, Horizontal, Vertical, Radial };

// A soft shadow behind a shape.
struct ShapeShadow {
    Color color = Color::Clear;
    Vector2 offset;
    float softness = 0.0f;

    friend bool operator==(const ShapeShadow&, const ShapeShadow&) = default;
};

// A copy of a shape that is drawn behind it and a bit lower, so that a button looks raised.
struct ShapeEdge {
    float height = 0.0f;
    Color color = Color::Clear;

    friend bool operator==(const ShapeEdge&, const ShapeEdge&) = default;
};

// Shows a sprite. Without a sprite, shows a plain shape. The corners can be rounded.
class Picture final : public Graphic, public ILayoutElement {
public:
    const std::shared_ptr<const Sprite>& GetSprite() const { return sprite; }
    void SetSprite(std::shared_ptr<const Sprite> value);

    // If set, the whole picture fits into the rectangle without being distorted.
    void SetPreservesAspect(bool value) { Change(preservesAspect, value); }
    // Enlarges the picture by this factor, and hides everything but its middle.
    void SetZoom(float value) { Change(zoom, value); }
    // Sets how wide the picture's edges are, in pixels of the picture. When the picture is stretched, its edges keep
    // this width.
    void SetBorder(const Padding& value) { Change(border, value); }

    float Radius() const { return radius; }
    // Sets the radius of the rounded corners. If it is larger than half of the shorter side, the shape becomes a circle
    // or a capsule.
    void SetRadius(float value) { Change(radius, value); }
    const ShapeShadow& Shadow() const { return shadow; }
    void SetShadow(const ShapeShadow& value) { Change(shadow, value); }
    const ShapeEdge& Edge() const { return edge; }
    void SetEdge(const ShapeEdge& value) { Change(edge, value); }
    // Lets a shape without a sprite fade out towards its edge, like a glow. `value` is the width of the fading part.
    void SetFade(float value) { Change(fade, value); }
    // Fills only the border of a shape without a sprite. `value` is the border's width. If it is 0, the whole shape is
    // filled.
    void SetRim(float value) { Change(rim, value); }

    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float value) { Change(fillAmount, Mathf::Clamp01(value)); }
    // Sets from where FillAmount fills the picture: from the left, from the bottom, or clockwise from the top. If
    // `reversed` is set, the picture is filled in the opposite direction.
    void SetFillMethod(FillMethod method, bool reversed = false) {
        Change(fillMethod, method);
        Change(fillReversed, reversed);
    }

    // The edge that is drawn below the shape can be touched, too.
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
    // Returns true if this picture or the canvas's scale has changed, or if the sprite's texture has just been loaded.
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
    float pixel = 0.0f;  // the size of a screen pixel, in canvas units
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
