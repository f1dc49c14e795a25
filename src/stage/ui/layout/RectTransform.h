#pragma once

#include <array>
#include <optional>
#include <vector>

#include "platform/math/Color.h"
#include "platform/math/Rect.h"
#include "platform/math/Vector3.h"
#include "platform/scene/Behaviour.h"
#include "stage/animation/IAnimated.h"
#include "stage/ui/layout/Axis.h"

namespace Platform {

class Canvas;
class CanvasGroup;
class Graphic;
class ILayoutController;
class ILayoutElement;
class IMeshModifier;
class Mask;
class UiBehaviour;

// Gives an object a rectangle within the one of its parent. The first behaviour of everything on a canvas.
//
// Anchors are shares of the parent's rectangle, from its lower left corner: the edges keep their distance from them
// when the parent grows. The pivot is the share of this rectangle that stands at the object's position, and around
// which it turns and scales. Position and size are current after every call; only what a layout group decides waits
// for the layout of the frame, or for UpdateLayout.
class RectTransform final : public Behaviour, public IAnimated {
public:
    ~RectTransform() override;

    // Multiplies the colours of all that is drawn here and below.
    Color tint = Color::White;

    Vector2 AnchorMin() const { return anchorMin; }
    Vector2 AnchorMax() const { return anchorMax; }
    Vector2 Pivot() const { return pivot; }
    void SetAnchors(Vector2 min, Vector2 max);
    void SetAnchors(Vector2 both) { SetAnchors(both, both); }
    void SetPivot(Vector2 value);

    // Of the pivot, seen from the same share of the anchors.
    Vector2 AnchoredPosition() const;
    void SetAnchoredPosition(Vector2 position);
    // How much larger this is than the part of the parent between the anchors.
    Vector2 SizeDelta() const { return sizeDelta; }
    void SetSizeDelta(Vector2 delta);
    // Of the lower left corner from the lower anchors, and of the upper right corner from the upper ones.
    Vector2 OffsetMin() const { return AnchoredPosition() - Scaled(sizeDelta, pivot); }
    Vector2 OffsetMax() const { return OffsetMin() + sizeDelta; }
    void SetOffsets(Vector2 min, Vector2 max);

    Vector2 Size() const { return size; }
    // Whatever the anchors are.
    void SetSize(Vector2 value) { SetSizeDelta(sizeDelta + value - size); }
    void SetSize(Axis axis, float value);
    // Places it along an axis at a distance from the parent's left or upper edge.
    void SetInset(Axis axis, float distance, float length);

    // Seen from the pivot.
    Rect LocalRect() const { return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y}; }
    // Lower left, upper left, upper right, lower right.
    std::array<Vector3, 4> WorldCorners() const;

    RectTransform* Parent() const { return parent; }
    // In the order in which they are drawn, inactive ones too.
    const std::vector<RectTransform*>& Children() const;

    // What it holds wants to be laid out anew before the next picture.
    void MarkLayout();
    // Lays out what is marked here and below now.
    void UpdateLayout();

    // The running behaviours of this object, by what they do.
    const std::vector<UiBehaviour*>& Parts() const { return parts; }
    const std::vector<ILayoutElement*>& LayoutElements() const { return layoutElements; }
    const std::vector<ILayoutController*>& LayoutControllers() const { return layoutControllers; }
    const std::vector<IMeshModifier*>& MeshModifiers() const { return meshModifiers; }
    Graphic* GetGraphic() const { return graphic; }
    CanvasGroup* GetGroup() const { return group; }
    Mask* GetMask() const { return mask; }

    // The canvas that it is drawn on, none while there is no running one.
    Canvas* GetCanvas() const;
    // The canvas whose whole area this is.
    Canvas* OwnCanvas() const { return canvas; }

    bool SetAnimated(std::string_view property, float value) override;

    void OnPlaced() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Canvas;
    friend class UiBehaviour;

    static Vector2 Scaled(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
    void Place();
    void Add(UiBehaviour& part);
    void Remove(UiBehaviour& part);

    Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
    Vector2 sizeDelta{100.0f, 100.0f};
    Vector2 size{100.0f, 100.0f};
    Vector2 reference;               // what the anchored position is measured from, seen from the parent's pivot
    std::optional<Vector2> resting;  // where it stood when the first clip moved it
    bool layoutMarked = false;

    RectTransform* parent = nullptr;
    mutable std::vector<RectTransform*> children;
    mutable bool childrenStale = false;

    std::vector<UiBehaviour*> parts;
    std::vector<ILayoutElement*> layoutElements;
    std::vector<ILayoutController*> layoutControllers;
    std::vector<IMeshModifier*> meshModifiers;
    Graphic* graphic = nullptr;
    CanvasGroup* group = nullptr;
    Mask* mask = nullptr;
    Canvas* canvas = nullptr;
};

}  // namespace Platform
