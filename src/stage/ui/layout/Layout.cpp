/*
 * Combines the size requests of a rectangle's layout elements and lays out the tree below a root.
 * Arrange measures and places everything horizontally before it starts with the vertical axis, so
 * that heights can depend on final widths. Meanwhile, `arranging` holds the root, and MarkResized
 * compares with it, so that the layout's own resizes don't request another layout.
 */
#include "stage/ui/layout/Layout.h"

#include <algorithm>
#include <utility>

#include "stage/ui/layout/LayoutElement.h"

namespace Platform::Layout {

namespace {

RectTransform* arranging = nullptr;  // the root of the tree that is being laid out now, or null

// Skips negative answers before it compares priorities, so an element with a high priority but no
// preference leaves the choice to the others. For example, 50 and 80 at priority 0 and -1 at
// priority 1 give 80. If the last answer is 60 instead, the result is 60. Returns -1 if no element
// has a preference.
float Ask(const RectTransform& rect, Axis axis, float (ILayoutElement::*question)(Axis) const) {
    float answer = -1.0f;
    int priority = 0;
    for (const ILayoutElement* element : rect.LayoutElements()) {
        const float size = (element->*question)(axis);
        if (size < 0.0f) continue;
        const int own = element->LayoutPriority();
        if (answer < 0.0f || own > priority) {
            answer = size;
            priority = own;
        } else if (own == priority) {
            answer = std::max(answer, size);
        }
    }
    return answer;
}

bool ArrangesChildren(const RectTransform& rect) {
    return std::ranges::any_of(rect.LayoutControllers(),
                               [](const ILayoutController* controller) { return controller->ArrangesChildren(); });
}

void Calculate(RectTransform& rect, Axis axis) {
    // FindRoot stops climbing at the same border: children that no controller arranges are roots
    // of their own layouts.
    if (ArrangesChildren(rect)) {
        for (RectTransform* child : rect.Children()) {
            if (child->IsRunning()) Calculate(*child, axis);
        }
    }
    for (ILayoutElement* element : rect.LayoutElements()) element->CalculateLayoutInput(axis);
}

void Set(RectTransform& rect, Axis axis) {
    // First resize this rectangle, and then its children, because they divide its space.
    for (const bool children : {false, true}) {
        for (ILayoutController* controller : rect.LayoutControllers()) {
            if (controller->ArrangesChildren() == children) controller->SetLayout(axis);
        }
    }
    if (!ArrangesChildren(rect)) return;
    for (RectTransform* child : rect.Children()) {
        if (child->IsRunning()) Set(*child, axis);
    }
}

}  // namespace

float MinSize(const RectTransform& rect, Axis axis) {
    return std::max(0.0f, Ask(rect, axis, &ILayoutElement::MinSize));
}

float PreferredSize(const RectTransform& rect, Axis axis) {
    // A preferred size below the minimum is raised to it: 50 and 30 give 50.
    return std::max(MinSize(rect, axis), Ask(rect, axis, &ILayoutElement::PreferredSize));
}

float FlexibleSize(const RectTransform& rect, Axis axis) {
    return std::max(0.0f, Ask(rect, axis, &ILayoutElement::FlexibleSize));
}

bool HasFlexibleSize(const RectTransform& rect, Axis axis) {
    return Ask(rect, axis, &ILayoutElement::FlexibleSize) >= 0.0f;
}

bool IsPartOfLayout(const RectTransform& rect) {
    if (!rect.IsRunning()) return false;
    return std::ranges::none_of(rect.LayoutElements(), [](const ILayoutElement* element) {
        const auto* settings = dynamic_cast<const LayoutElement*>(element);
        return settings && settings->IgnoresLayout();
    });
}

RectTransform& FindRoot(RectTransform& rect) {
    RectTransform* root = &rect;
    while (root->Parent() && ArrangesChildren(*root->Parent())) root = root->Parent();
    return *root;
}

void Arrange(RectTransform& root) {
    // The previous root is restored at the end, in case this layout was started during another
    // one.
    RectTransform* before = std::exchange(arranging, &root);
    for (const Axis axis : {Axis::Horizontal, Axis::Vertical}) {
        Calculate(root, axis);
        Set(root, axis);
    }
    arranging = before;
}

void MarkResized(RectTransform& rect) {
    // A resized rectangle that belongs to a different root still gets its new layout, even while
    // this one is running.
    if (&FindRoot(rect) != arranging) rect.MarkLayout();
}

}  // namespace Platform::Layout
