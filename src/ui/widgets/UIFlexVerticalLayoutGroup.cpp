#include "ui/widgets/UIFlexVerticalLayoutGroup.h"

#include <algorithm>

using namespace Platform;

// Returns the factor by which all children are scaled. If no child has a minimum width, the factor can't be calculated,
// so returns 1.
float UIFlexVerticalLayoutGroup::Scale() const {
    const float needed = MinSize(Axis::Horizontal) - GetPadding().Both(Axis::Horizontal);
    return needed > 0.0f ? InnerSize(Axis::Horizontal) / needed : 1.0f;
}

void UIFlexVerticalLayoutGroup::Measure(Axis axis) {
    float min = 0.0f, preferred = 0.0f;
    for (const RectTransform* child : LaidOut()) {
        const float childMin = Layout::MinSize(*child, axis), childPreferred = Layout::PreferredSize(*child, axis);
        if (axis == Axis::Vertical) {
            min += childMin;
            preferred += childPreferred;
        } else {
            min = std::max(min, childMin);
            preferred = std::max(preferred, childPreferred);
        }
    }
    if (axis == Axis::Vertical && !LaidOut().empty()) {
        const float gaps = Spacing().y * static_cast<float>(LaidOut().size() - 1), scale = Scale();
        min = (min + gaps) * scale;
        preferred = (preferred + gaps) * scale;
    }
    SetMeasuredSizes(axis, min, std::max(min, preferred), -1.0f);
}

void UIFlexVerticalLayoutGroup::SetLayout(Axis axis) {
    const float scale = Scale();
    float at = GetPadding().Before(axis);
    for (RectTransform* child : LaidOut()) {
        const float size = axis == Axis::Horizontal ? InnerSize(axis) / scale : Layout::PreferredSize(*child, axis);
        // Scaling moves the child's edges, because the child is scaled around its pivot. Correct its position
        // accordingly.
        const float pivot = axis == Axis::Horizontal ? child->Pivot().x : 1.0f - child->Pivot().y;
        child->SetInset(axis, at - pivot * size * (1.0f - scale), size);
        child->Object().transform.localScale = {scale, scale, 1.0f};
        if (axis == Axis::Vertical) at += (size + Spacing().y) * scale;
    }
}
