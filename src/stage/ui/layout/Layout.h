#pragma once

#include "stage/ui/layout/RectTransform.h"

namespace Platform {

// Reports how much space an object needs in a layout. A negative size means no preference. If an object has several
// layout elements, those with the highest priority count, and the largest of their sizes is used.
class ILayoutElement {
public:
    virtual ~ILayoutElement() = default;

    // Computes the sizes for one axis, after those of the children. The horizontal layout is complete before the
    // vertical sizes are computed.
    virtual void CalculateLayoutInput(Axis) {}
    virtual float MinSize(Axis) const { return -1.0f; }
    virtual float PreferredSize(Axis) const { return -1.0f; }
    // The weight by which the object gets a share of the leftover space.
    virtual float FlexibleSize(Axis) const { return -1.0f; }
    virtual int LayoutPriority() const { return 0; }
};

// Sets positions and sizes, either of its object's children or of the object itself.
class ILayoutController {
public:
    virtual ~ILayoutController() = default;
    virtual void SetLayout(Axis axis) = 0;
    // Returns false if the controller only resizes its own object.
    virtual bool ArrangesChildren() const { return true; }
};

// Lays out a tree of rectangles. For each axis, it computes the sizes from the leaves up, then places the rectangles
// from the root down.
namespace Layout {

float MinSize(const RectTransform& rect, Axis axis);
float PreferredSize(const RectTransform& rect, Axis axis);
float FlexibleSize(const RectTransform& rect, Axis axis);
// Returns true if the object specifies a flexible size, even if that is 0.
bool HasFlexibleSize(const RectTransform& rect, Axis axis);
// Returns true if layout groups may place this rectangle: it's active and doesn't ignore layouts.
bool IsPartOfLayout(const RectTransform& rect);

// Returns the topmost rectangle whose layout depends on the layout of this one.
RectTransform& FindRoot(RectTransform& rect);
void Arrange(RectTransform& root);
// Marks a resized rectangle for a new layout, unless the current layout pass itself has resized it. Call this from
// OnResized if a layout depends on the rectangle's size.
void MarkResized(RectTransform& rect);

}  // namespace Layout

}  // namespace Platform
