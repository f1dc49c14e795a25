/*
 * Lines up children along the main axis and sizes each one separately across it. Measure adds up
 * the children's sizes and the gaps along the main axis, and takes the largest size across it. The
 * placement relies on these sums: it either moves all children by the same fraction from their
 * minimum to their preferred length, or divides the surplus by flexible shares.
 */
#include "stage/ui/layout/LinearLayout.h"

#include <algorithm>

namespace Platform {

void LinearLayout::SetStretched(bool value) {
    stretched = value;
    GetRect().MarkLayout();
}

void LinearLayout::SetReversed(bool value) {
    reversed = value;
    GetRect().MarkLayout();
}

void LinearLayout::CollectChildren(std::vector<RectTransform*>& found) const {
    LayoutGroup::CollectChildren(found);
    // Measuring and placing both go through this list, so reversing it is enough to reverse the
    // layout.
    if (reversed) std::ranges::reverse(found);
}

void LinearLayout::Measure(Axis along) {
    float min = 0.0f, preferred = 0.0f, flexible = 0.0f;
    for (const RectTransform* child : LaidOut()) {
        const float childMin = Layout::MinSize(*child, along), childPreferred = Layout::PreferredSize(*child, along);
        if (along == axis) {
            min += childMin;
            preferred += childPreferred;
            flexible += Layout::FlexibleSize(*child, along);
        } else {
            min = std::max(min, childMin);
            preferred = std::max(preferred, childPreferred);
            flexible = std::max(flexible, Layout::FlexibleSize(*child, along));
        }
    }
    if (along == axis && !LaidOut().empty()) {
        const float gaps = Along(Spacing(), axis) * static_cast<float>(LaidOut().size() - 1);
        min += gaps;
        preferred += gaps;
    }
    // Reports a total of 0 as no preference, so that a stretched layout around this group can
    // still make it fill the space.
    SetMeasuredSizes(along, min, preferred, flexible > 0.0f ? flexible : -1.0f);
}

void LinearLayout::SetLayout(Axis along) { along == axis ? LayOutMainAxis() : LayOutCrossAxis(); }

void LinearLayout::LayOutMainAxis() {
    const float inner = InnerSize(axis), gap = Along(Spacing(), axis);
    // The measured sizes include the padding, but the inner length doesn't, so the padding is
    // subtracted again.
    const float min = MinSize(axis) - GetPadding().Both(axis);
    const float preferred = PreferredSize(axis) - GetPadding().Both(axis);
    const float flexible = FlexibleSize(axis);
    // With a minimum of 100, a preferred length of 200 and an inner length of 150, room is -50 and
    // growth is 0.5, so a child between 40 and 80 gets 60. With an inner length of 260, room is
    // 60. Two children with shares of 1 and 2 then get 20 and 40 more than they prefer.
    const float room = inner - preferred;
    // If this is 0, the children have their minimum length. If it is 1, they have their preferred length.
    const float growth = room >= 0.0f || preferred <= min ? 1.0f : std::max(0.0f, (inner - min) / (preferred - min));
    const float perShare = room > 0.0f && flexible > 0.0f ? room / flexible : 0.0f;
    // Flexible children use up the whole room, so the alignment has no effect then.
    const float length = perShare > 0.0f ? inner : min + (preferred - min) * growth;
    float at = StartOffset(axis, length);
    for (RectTransform* child : LaidOut()) {
        const float childMin = Layout::MinSize(*child, axis), childPreferred = Layout::PreferredSize(*child, axis);
        const float size =
            childMin + (childPreferred - childMin) * growth + Layout::FlexibleSize(*child, axis) * perShare;
        child->SetInset(axis, at, size);
        at += size + gap;
    }
}

void LinearLayout::LayOutCrossAxis() {
    const Axis across = Other(axis);
    const float inner = InnerSize(across);
    for (RectTransform* child : LaidOut()) {
        const bool fills =
            Layout::FlexibleSize(*child, across) > 0.0f || (stretched && !Layout::HasFlexibleSize(*child, across));
        const float min = Layout::MinSize(*child, across);
        // The minimum takes precedence over the available space: a child with a minimum of 80 gets
        // 80 even if the group has only 50 inside.
        const float size =
            fills ? std::max(min, inner) : std::max(min, std::min(inner, Layout::PreferredSize(*child, across)));
        child->SetInset(across, StartOffset(across, size), size);
    }
}

}  // namespace Platform
