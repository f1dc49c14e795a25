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

// Gives an object a rectangle within its parent's rectangle. All objects on a canvas have a RectTransform, which is
// their first behaviour.
//
// The anchors are points in the parent's rectangle, as fractions of its size, measured from its lower left corner. When
// the parent is resized, each edge of this rectangle keeps its distance to its anchor. The pivot is a point in this
// rectangle, as a fraction of its size. The pivot is at the object's position, and the rectangle rotates and scales
// around it.
//
// Changes of the position and the size take effect immediately, except those by layout groups. These follow when the
// frame's layout is calculated, or when UpdateLayout is called.
class RectTransform final : public Behaviour, public IAnimated {
public:
    ~RectTransform() override;

    // The colours of this object and all its descendants are multiplied by this colour.
    Color tint = Color::White;

    Vector2 AnchorMin() const { return anchorMin; }
    Vector2 AnchorMax() const { return anchorMax; }
    Vector2 Pivot() const { return pivot; }
    void SetAnchors(Vector2 min, Vector2 max);
    void SetAnchors(Vector2 both) { SetAnchors(both, both); }
    void SetPivot(Vector2 value);

    // The position of the pivot, relative to the corresponding point between the anchors. For a pivot in the middle of
    // the rectangle, that point is in the middle between the anchors.
    Vector2 AnchoredPosition() const;
    void SetAnchoredPosition(Vector2 position);
    // How much larger the rectangle is than the area between the anchors.
    Vector2 SizeDelta() const { return sizeDelta; }
    void SetSizeDelta(Vector2 delta);
    // OffsetMin is the distance from the lower left anchor to the rectangle's lower left corner. OffsetMax is the
    // distance from the upper right anchor to the rectangle's upper right corner.
    Vector2 OffsetMin() const { return AnchoredPosition() - Scaled(sizeDelta, pivot); }
    Vector2 OffsetMax() const { return OffsetMin() + sizeDelta; }
    void SetOffsets(Vector2 min, Vector2 max);

    Vector2 Size() const { return size; }
    // Sets the rectangle's size, no matter where the anchors are.
    void SetSize(Vector2 value) { SetSizeDelta(sizeDelta + value - size); }
    void SetSize(Axis axis, float value);
    // Sets the rectangle's length and its distance from the parent's left or top edge, and anchors it to this edge.
    void SetInset(Axis axis, float distance, float length);

    // Returns the rectangle in the object's own coordinates, in which the pivot is the origin.
    Rect LocalRect() const { return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y}; }
    // Returns the corners in world space, in the order lower left, upper left, upper right, lower right.
    std::array<Vector3, 4> WorldCorners() const;

    RectTransform* Parent() const { return parent; }
    // Returns the child rectangles in the order in which they are drawn. This includes inactive ones.
    const std::vector<RectTransform*>& Children() const;

    // Marks the layout of the contents as outdated, so that it is updated before the next frame is drawn.
    void MarkLayout();
    // Updates all outdated layouts of this rectangle and its descendants immediately.
    void UpdateLayout();

    // The next functions return the enabled UI behaviours on this object. The first function returns all of them, and
    // each of the others only those of one type.
    const std::vector<UiBehaviour*>& Parts() const { return parts; }
    const std::vector<ILayoutElement*>& LayoutElements() const { return layoutElements; }
    const std::vector<ILayoutController*>& LayoutControllers() const { return layoutControllers; }
    const std::vector<IMeshModifier*>& MeshModifiers() const { return meshModifiers; }
    Graphic* GetGraphic() const { return graphic; }
    CanvasGroup* GetGroup() const { return group; }
    Mask* GetMask() const { return mask; }

    // Returns the canvas on which this rectangle is drawn. Returns null if there is no canvas, or if it is disabled.
    Canvas* GetCanvas() const;
    // Returns the canvas that is on this object itself, or null if there is none.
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
    Vector2 reference;               // the origin of AnchoredPosition, in the parent's coordinates
    std::optional<Vector2> resting;  // the value of AnchoredPosition before an animation changed it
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
