#pragma once

#include "stage/ui/layout/RectTransform.h"

namespace Platform {

// Tells how large its object would like to be. Where several on one object answer, those of the highest priority
// count, and of those the largest answer. A negative answer is none.
class ILayoutElement {
public:
    virtual ~ILayoutElement() = default;

    // Works out the answers for an axis; the horizontal sizes of a layout are settled before it asks for the vertical
    // ones. Children have been asked before.
    virtual void CalculateLayoutInput(Axis) {}
    virtual float MinSize(Axis) const { return -1.0f; }
    virtual float PreferredSize(Axis) const { return -1.0f; }
    // Its share of the room that is left over.
    virtual float FlexibleSize(Axis) const { return -1.0f; }
    virtual int LayoutPriority() const { return 0; }
};

// Decides places and sizes: of the children, or of its own object.
class ILayoutController {
public:
    virtual ~ILayoutController() = default;
    virtual void SetLayout(Axis axis) = 0;
    // Whether the children's wishes matter to it.
    virtual bool ArrangesChildren() const { return true; }
};

// Sizes for a whole tree of layouts: wishes from the leaves up, then places from the root down, axis by axis.
namespace Layout {

float MinSize(const RectTransform& rect, Axis axis);
float PreferredSize(const RectTransform& rect, Axis axis);
float FlexibleSize(const RectTransform& rect, Axis axis);
// Whether the object says itself how much of the left over room it wants, be it none.
bool HasFlexibleSize(const RectTransform& rect, Axis axis);
// A layout group may place it.
bool IsPartOfLayout(const RectTransform& rect);

// The topmost rectangle whose layout depends on this one's.
RectTransform& FindRoot(RectTransform& rect);
void Arrange(RectTransform& root);
// For whoever lays something out by the size of its rectangle: marks it, unless the layout itself has set the size.
void MarkResized(RectTransform& rect);

}  // namespace Layout

}  // namespace Platform
