/*
 * Derives each rectangle from its parent, its anchors and its size delta, and keeps the lists of
 * parts that the layout reads. Changes of the anchors, the pivot or the size go through Place,
 * which passes a new size on to the children and the parts. Parts can respond by requesting a
 * layout, which only sets a flag on the layout's root. UpdateLayout later goes down the tree and
 * arranges the marked roots, whose controllers in turn call SetInset and SetSize.
 */
#include "stage/ui/layout/RectTransform.h"

#include <algorithm>

#include "platform/scene/SceneObject.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/Graphic.h"
#include "stage/ui/drawing/Mask.h"
#include "stage/ui/layout/Layout.h"

namespace Platform {

// The parent and the children hold plain pointers to this rectangle, so both sides must drop them
// here.
RectTransform::~RectTransform() {
    if (parent) std::erase(parent->children, this);
    for (RectTransform* child : children) child->parent = nullptr;
}

void RectTransform::OnPlaced() {
    RectTransform* above = Object().Parent() ? Object().Parent()->Get<RectTransform>() : nullptr;
    if (above != parent) {
        if (parent) {
            std::erase(parent->children, this);
            parent->MarkLayout();
        }
        parent = above;
        if (parent) parent->children.push_back(this);
        Place();
    }
    if (parent) {
        // The position among the siblings can change even if the parent stays the same, so the
        // parent must read the order from the scene again.
        parent->childrenStale = true;
        parent->MarkLayout();
    }
    // Become the parent of all child rectangles that were created before this one.
    for (const auto& child : Object().Children()) {
        RectTransform* below = child->Get<RectTransform>();
        if (below && !below->parent) below->OnPlaced();
    }
}

const std::vector<RectTransform*>& RectTransform::Children() const {
    // Rebuilding is delayed until the list is requested, so several changes in a row need only one
    // rebuild.
    if (childrenStale) {
        childrenStale = false;
        children.clear();
        for (const auto& child : Object().Children()) {
            if (auto* below = child->Get<RectTransform>()) children.push_back(below);
        }
    }
    return children;
}

void RectTransform::OnEnabled() {
    // Layout groups leave out children that aren't running, so the parent has to divide its space
    // again.
    if (parent) parent->MarkLayout();
}

void RectTransform::OnDisabled() {
    if (parent) parent->MarkLayout();
}

// Moves the object by as much as its reference point moves, which keeps AnchoredPosition
// unchanged. For example, if the parent extends from 0 to 400, the anchors are 0 and 1, the pivot
// is 0.5 and the size delta is -20, then the reference is 200 and the size is 380. If the parent
// grows to 600, the object moves by 100 and its size becomes 580.
void RectTransform::Place() {
    const Vector2 oldSize = size, oldReference = reference;
    const Rect around = parent ? parent->LocalRect() : Rect{};
    const Vector2 low = around.Min() + Scaled(around.Size(), anchorMin);
    const Vector2 high = around.Min() + Scaled(around.Size(), anchorMax);
    reference = low + Scaled(high - low, pivot);
    size = high - low + sizeDelta;
    Vector3& position = Object().transform.localPosition;
    position.x += reference.x - oldReference.x;
    position.y += reference.y - oldReference.y;
    // Children are placed in this rectangle's own coordinates, so a mere change of position
    // doesn't affect them.
    if (size == oldSize) return;
    for (size_t i = 0; i < children.size(); ++i) children[i]->Place();
    // A callback can add parts, which could invalidate the iterators of a range-based loop.
    for (size_t i = 0; i < parts.size(); ++i) parts[i]->OnResized();
}

void RectTransform::SetAnchors(Vector2 min, Vector2 max) {
    if (min == anchorMin && max == anchorMax) return;
    anchorMin = min;
    anchorMax = max;
    Place();
}

void RectTransform::SetPivot(Vector2 value) {
    if (value == pivot) return;
    pivot = value;
    Place();
    // The size doesn't depend on the pivot, so Place returns before it reaches the children. But
    // LocalRect has shifted, and the children's anchors are measured in it.
    for (size_t i = 0; i < children.size(); ++i) children[i]->Place();
    for (size_t i = 0; i < parts.size(); ++i) parts[i]->OnResized();
}

Vector2 RectTransform::AnchoredPosition() const {
    const Vector3 position = Object().transform.localPosition;
    return Vector2{position.x, position.y} - reference;
}

void RectTransform::SetAnchoredPosition(Vector2 position) {
    Vector3& local = Object().transform.localPosition;
    local.x = reference.x + position.x;
    local.y = reference.y + position.y;
}

void RectTransform::SetSizeDelta(Vector2 delta) {
    if (delta == sizeDelta) return;
    sizeDelta = delta;
    Place();
}

void RectTransform::SetOffsets(Vector2 min, Vector2 max) {
    // The size delta must be set first, because the next line reads it. Offsets of 10 and -10 with
    // a pivot of 0.5 give a size delta of -20 and a position of 0.
    SetSizeDelta(max - min);
    SetAnchoredPosition(min + Scaled(sizeDelta, pivot));
}

void RectTransform::SetSize(Axis axis, float value) {
    Vector2 wanted = size;
    Along(wanted, axis) = value;
    SetSize(wanted);
}

void RectTransform::SetInset(Axis axis, float distance, float length) {
    const float edge = axis == Axis::Horizontal ? 0.0f : 1.0f;
    // Starts from the current values, so that the other axis, which is laid out separately, stays
    // as it is.
    Vector2 min = anchorMin, max = anchorMax, delta = sizeDelta;
    Along(min, axis) = Along(max, axis) = edge;
    Along(delta, axis) = length;
    SetAnchors(min, max);
    SetSizeDelta(delta);
    Vector2 position = AnchoredPosition();
    const float toPivot = Along(pivot, axis) * length;
    // The y axis points up, so the distance from the top edge counts as negative. With a pivot of
    // 0.5, a distance of 30 and a length of 100, the position is 80 horizontally or -80
    // vertically.
    Along(position, axis) = axis == Axis::Horizontal ? distance + toPivot : toPivot - distance - length;
    SetAnchoredPosition(position);
}

bool RectTransform::SetAnimated(std::string_view property, float value) {
    if (property == "width" || property == "height") {
        SetSize(property == "width" ? Axis::Horizontal : Axis::Vertical, value);
        return true;
    }
    if (property != "offset.x" && property != "offset.y") return false;
    // Offsets are added to this stored position and not to the current one, so they don't
    // accumulate: 5 followed by 8 puts the object 8 away from it.
    if (!resting) resting = AnchoredPosition();
    const Axis axis = property.back() == 'x' ? Axis::Horizontal : Axis::Vertical;
    Vector2 position = AnchoredPosition();
    Along(position, axis) = Along(*resting, axis) + value;
    SetAnchoredPosition(position);
    return true;
}

std::array<Vector3, 4> RectTransform::WorldCorners() const {
    const Rect rect = LocalRect();
    const Transform& transform = Object().transform;
    return {transform.ToWorld({rect.XMin(), rect.YMin(), 0.0f}), transform.ToWorld({rect.XMin(), rect.YMax(), 0.0f}),
            transform.ToWorld({rect.XMax(), rect.YMax(), 0.0f}), transform.ToWorld({rect.XMax(), rect.YMin(), 0.0f})};
}

// The flag belongs on the root, because UpdateLayout arranges a tree only from a rectangle that is
// marked itself.
void RectTransform::MarkLayout() { Layout::FindRoot(*this).layoutMarked = true; }

void RectTransform::UpdateLayout() {
    // Repeat the layout up to three times, because resize callbacks can request a new one.
    for (int attempt = 0; layoutMarked && attempt < 3; ++attempt) {
        // Must be cleared before Arrange, or a request made during the layout would be lost. A
        // request from the third attempt stays set until the next call.
        layoutMarked = false;
        Layout::Arrange(*this);
    }
    // Continues below rectangles that weren't marked, because roots further down have their own
    // flags. Calling Children() also refreshes an outdated list before it is indexed.
    for (size_t i = 0; i < Children().size(); ++i) {
        if (children[i]->IsRunning()) children[i]->UpdateLayout();
    }
}

Canvas* RectTransform::GetCanvas() const {
    const RectTransform* at = this;
    while (at->parent && !at->canvas) at = at->parent;
    return at->canvas;
}

namespace {

template <class T>
void Keep(std::vector<T*>& list, UiBehaviour& part) {
    // A part goes into every list whose type it has: a LayoutGroup is both a layout element and a
    // layout controller.
    if (auto* found = dynamic_cast<T*>(&part)) list.push_back(found);
}
template <class T>
void Forget(std::vector<T*>& list, UiBehaviour& part) {
    if (auto* found = dynamic_cast<T*>(&part)) std::erase(list, found);
}
template <class T>
void KeepOne(T*& one, UiBehaviour& part) {
    if (auto* found = dynamic_cast<T*>(&part)) one = found;
}
template <class T>
void ForgetOne(T*& one, UiBehaviour& part) {
    // If two parts of one type were added, the later one is kept, and removing the earlier one
    // must not clear it.
    if (one && dynamic_cast<T*>(&part) == one) one = nullptr;
}

}  // namespace

void RectTransform::Add(UiBehaviour& part) {
    parts.push_back(&part);
    Keep(layoutElements, part);
    Keep(layoutControllers, part);
    Keep(meshModifiers, part);
    KeepOne(graphic, part);
    KeepOne(group, part);
    KeepOne(mask, part);
    MarkLayout();
    // A part that was removed before has missed the OnResized calls since then, so it gets one now
    // if the rectangle is different.
    if (part.lastSeen && *part.lastSeen != LocalRect()) part.OnResized();
}

void RectTransform::Remove(UiBehaviour& part) {
    part.lastSeen = LocalRect();
    MarkLayout();
    std::erase(parts, &part);
    Forget(layoutElements, part);
    Forget(layoutControllers, part);
    Forget(meshModifiers, part);
    ForgetOne(graphic, part);
    ForgetOne(group, part);
    ForgetOne(mask, part);
}

}  // namespace Platform
