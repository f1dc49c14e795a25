/*
 * Holds what layout groups share: their settings, the children of the current layout and the
 * measured sizes. The children are collected only for the horizontal axis, and the same list then
 * serves the vertical axis and the placement.
 */
#include "stage/ui/layout/LayoutGroup.h"

namespace Platform {

void LayoutGroup::SetPadding(const Padding& value) {
    padding = value;
    GetRect().MarkLayout();
}

void LayoutGroup::SetSpacing(Vector2 value) {
    spacing = value;
    GetRect().MarkLayout();
}

void LayoutGroup::SetAlignment(Vector2 value) {
    alignment = value;
    GetRect().MarkLayout();
}

void LayoutGroup::CollectChildren(std::vector<RectTransform*>& found) const {
    for (RectTransform* child : GetRect().Children()) {
        if (Layout::IsPartOfLayout(*child)) found.push_back(child);
    }
}

void LayoutGroup::CalculateLayoutInput(Axis axis) {
    if (axis == Axis::Horizontal) {
        laidOut.clear();
        CollectChildren(laidOut);
    }
    Measure(axis);
}

void LayoutGroup::SetMeasuredSizes(Axis axis, float minimum, float wanted, float shares) {
    Along(min, axis) = minimum + padding.Both(axis);
    Along(preferred, axis) = wanted + padding.Both(axis);
    Along(flexible, axis) = shares;
}

float LayoutGroup::StartOffset(Axis axis, float length) const {
    // The alignment splits the free space. With 10 before the children, an inner size of 200, a
    // length of 120 and an alignment of 0.5, they start at 50.
    return padding.Before(axis) + (InnerSize(axis) - length) * Along(alignment, axis);
}

}  // namespace Platform
