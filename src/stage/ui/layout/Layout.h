#pragma once

#include "stage/ui/layout/RectTransform.h"

namespace Platform {

// Tells a layout how much space an object needs. A negative size means that there is no preference. If an object has
// several layout elements, only those with the highest priority are used. The largest of their sizes applies.
class ILayoutElement {
public:
    virtual ~ILayoutElement() = default;

    // Calculates the sizes along one axis. The children's sizes have already been calculated. The horizontal layout is
    // complete before this is called for the vertical axis.
    virtual void CalculateLayoutInput(Axis) {}
    virtual float MinSize(Axis) const { return -1.0f; }
    virtual float PreferredSize(Axis) const { return -1.0f; }
    // Returns the object's share of the remaining space, relative to the shares of the other objects.
    virtual float FlexibleSize(Axis) const { return -1.0f; }
    virtual int LayoutPriority() const { return 0; }
};

// Sets the positions and sizes of its object's children, or the size of the object itself.
class ILayoutController {
public:
    virtual ~ILayoutController() = default;
    virtual void SetLayout(Axis axis) = 0;
    // Returns false if the controller resizes only its own object.
    virtual bool ArrangesChildren() const { return true; }
};

// Functions that lay out a tree of rectangles. For each axis, the sizes are calculated first, from the leaves to the
// root. Then the rectangles are placed, from the root to the leaves.
namespace Layout {

float MinSize(const RectTransform& rect, Axis axis);
float PreferredSize(const RectTransform& rect, Axis axis);
float FlexibleSize(const RectTransform& rect, Axis axis);
// Returns true if the object has specified a flexible size, even if this size is 0.
bool HasFlexibleSize(const RectTransform& rect, Axis axis);
// Returns true if layout groups can move this rectangle. This is the case if it is active and doesn't ignore layouts.
bool IsPartOfLayout(const RectTransform& rect);

// Returns the topmost rectangle whose layout can change when the layout of this rectangle changes.
RectTransform& FindRoot(RectTransform& rect);
void Arrange(RectTransform& root);
// Call this from OnResized if a layout depends on the rectangle's size. Requests a new layout, unless the rectangle was
// resized by the layout itself.
void MarkResized(RectTransform& rect);

}  // namespace Layout

}  // namespace Platform
