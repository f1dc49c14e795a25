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

// Gives an object a rectangle inside its parent's rectangle. It's the first behaviour of every object on a canvas.
//
// Anchors are fractions of the parent's rectangle, measured from its lower left corner. Each edge keeps its distance
// from its anchor when the parent is resized. The pivot is the point, as a fraction of this rectangle, that is at the
// object's position and around which it rotates and scales. Position and size are up to date after each call, except
// where a layout group sets them: these change with the frame's layout or in UpdateLayout.
class RectTransform final : public Behaviour, public IAnimated {
public:
    ~RectTransform() override;

    // Multiplies the colours of everything drawn by this object and its descendants.
    Color tint = Color::White;

    Vector2 AnchorMin() const { return anchorMin; }
    Vector2 AnchorMax() const { return anchorMax; }
    Vector2 Pivot() const { return pivot; }
    void SetAnchors(Vector2 min, Vector2 max);
    void SetAnchors(Vector2 both) { SetAnchors(both, both); }
    void SetPivot(Vector2 value);

    // The pivot's position, relative to the corresponding point of the area between the anchors.
    Vector2 AnchoredPosition() const;
    void SetAnchoredPosition(Vector2 position);
    // The rectangle's size minus the size of the area between the anchors.
    Vector2 SizeDelta() const { return sizeDelta; }
    void SetSizeDelta(Vector2 delta);
    // The offset of the lower left corner from the lower left anchor, and of the upper right corner from the upper
    // right anchor.
    Vector2 OffsetMin() const { return AnchoredPosition() - Scaled(sizeDelta, pivot); }
    Vector2 OffsetMax() const { return OffsetMin() + sizeDelta; }
    void SetOffsets(Vector2 min, Vector2 max);

    Vector2 Size() const { return size; }
    // Sets the actual size, independently of the anchors.
    void SetSize(Vector2 value) { SetSizeDelta(sizeDelta + value - size); }
    void SetSize(Axis axis, float value);
    // Anchors the rectangle to the parent's left or top edge, at this distance and with this length.
    void SetInset(Axis axis, float distance, float length);

    // The rectangle in the object's own coordinates, where the pivot is the origin.
    Rect LocalRect() const { return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y}; }
    // The corners in this order: lower left, upper left, upper right, lower right.
    std::array<Vector3, 4> WorldCorners() const;

    RectTransform* Parent() const { return parent; }
    // The child rectangles in drawing order, including inactive ones.
    const std::vector<RectTransform*>& Children() const;

    // Requests a new layout of the contents before the next frame is drawn.
    void MarkLayout();
    // Immediately updates all marked layouts of this rectangle and its descendants.
    void UpdateLayout();

    // The object's running UI behaviours: first all of them, then those with a certain role.
    const std::vector<UiBehaviour*>& Parts() const { return parts; }
    const std::vector<ILayoutElement*>& LayoutElements() const { return layoutElements; }
    const std::vector<ILayoutController*>& LayoutControllers() const { return layoutControllers; }
    const std::vector<IMeshModifier*>& MeshModifiers() const { return meshModifiers; }
    Graphic* GetGraphic() const { return graphic; }
    CanvasGroup* GetGroup() const { return group; }
    Mask* GetMask() const { return mask; }

    // Returns the canvas on which this rectangle is drawn, or null if there is no running canvas.
    Canvas* GetCanvas() const;
    // Returns the canvas on this object itself, or null.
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
    Vector2 reference;               // the origin of the anchored position, in the parent's coordinates
    std::optional<Vector2> resting;  // the anchored position before the first animation moved it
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
