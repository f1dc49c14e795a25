#include "stage/ui/widgets/ScrollArea.h"

#include <algorithm>
#include <cmath>

#include "platform/loop/Engine.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/widgets/Scrollbar.h"

namespace Platform {

namespace {

constexpr Axis Axes[] = {Axis::Horizontal, Axis::Vertical};
constexpr float SpringStrength = 14.0f;  // how quickly the content returns after it was pulled beyond its ends
constexpr float WheelStep = 160.0f;
constexpr float SlowestGlide = 20.0f;
constexpr float FastGlide = 300.0f;  // in units per second; players can't aim at faster content

// Returns the rectangle of the content in the area's local coordinates, whose origin is the area's pivot.
Rect ContentRect(const RectTransform& content) {
    const Rect rect = content.LocalRect();
    const Vector3 position = content.Object().transform.localPosition;
    return {rect.x + position.x, rect.y + position.y, rect.width, rect.height};
}

}  // namespace

void ScrollArea::OnCreated() {
    const auto follow = [this](Scrollbar& bar, Axis axis) {
        return bar.onDragged.Add([this, axis](float value) {
            Vector2 position = NormalizedPosition();
            Along(position, axis) = value;
            Stop();
            SetNormalizedPosition(position);
        });
    };
    if (horizontalBar) barDrags[0] = follow(*horizontalBar, Axis::Horizontal);
    if (verticalBar) barDrags[1] = follow(*verticalBar, Axis::Vertical);
}

Vector2 ScrollArea::Overshoot() const {
    if (!content) return {};
    const Rect view = GetRect().LocalRect(), all = ContentRect(*content);
    Vector2 back;
    // If the content is smaller than the area, it stays at the top left.
    if (all.XMin() > view.XMin() || all.width <= view.width) {
        back.x = view.XMin() - all.XMin();
    } else if (all.XMax() < view.XMax()) {
        back.x = view.XMax() - all.XMax();
    }
    if (all.YMax() < view.YMax() || all.height <= view.height) {
        back.y = view.YMax() - all.YMax();
    } else if (all.YMin() > view.YMin()) {
        back.y = view.YMin() - all.YMin();
    }
    if (!horizontal) back.x = 0.0f;
    if (!vertical) back.y = 0.0f;
    return back;
}

Vector2 ScrollArea::Offset() const {
    if (!content) return {};
    const Rect view = GetRect().LocalRect(), all = ContentRect(*content);
    return {view.XMin() - all.XMin(), all.YMax() - view.YMax()};
}

void ScrollArea::SetOffset(Vector2 offset) {
    const Vector2 way = offset - Offset();
    Move({-way.x, way.y});
}

Vector2 ScrollArea::Range() const {
    if (!content) return {};
    const Vector2 range = content->Size() - GetRect().Size();
    return {std::max(range.x, 0.0f), std::max(range.y, 0.0f)};
}

Vector2 ScrollArea::NormalizedPosition() const {
    const Vector2 offset = Offset(), range = Range();
    return {range.x > 0.0f ? offset.x / range.x : 0.0f, range.y > 0.0f ? 1.0f - offset.y / range.y : 1.0f};
}

void ScrollArea::SetNormalizedPosition(Vector2 position) {
    const Vector2 range = Range(), offset = Offset();
    SetOffset({horizontal ? position.x * range.x : offset.x, vertical ? (1.0f - position.y) * range.y : offset.y});
}

void ScrollArea::Move(Vector2 way) {
    if (!content) return;
    content->SetAnchoredPosition(content->AnchoredPosition() + way);
    const Vector2 offset = Offset();
    if (offset != lastOffset) {
        lastOffset = offset;
        onScrolled();
    }
    ShowBars();
}

void ScrollArea::ShowBars() {
    const Vector2 size = GetRect().Size(), all = content->Size(), position = NormalizedPosition();
    if (horizontalBar) horizontalBar->Show(position.x, size.x / std::max(all.x, 1.0f));
    if (verticalBar) verticalBar->Show(position.y, size.y / std::max(all.y, 1.0f));
}

bool ScrollArea::StopOnPress() {
    const bool isFast = velocity.Magnitude() > FastGlide;
    Stop();
    return isFast;
}

bool ScrollArea::OnBeginDrag(PointerEvent& event) {
    const Canvas* canvas = GetRect().GetCanvas();
    if (!content || !canvas) return false;
    // Accept only drags in a direction in which this area can scroll. Other drags might be meant for another scroll
    // area that contains this one.
    const Vector2 way = event.position - event.pressPosition;
    if (!(std::abs(way.x) > std::abs(way.y) ? horizontal : vertical)) return false;
    dragged = true;
    dragStart = canvas->ToLocal(event.position, GetRect());
    contentStart = lastPosition = content->AnchoredPosition();
    velocity = {};
    TellMoving(true);
    return true;
}

void ScrollArea::OnDrag(PointerEvent& event) {
    const Canvas* canvas = GetRect().GetCanvas();
    if (!content || !canvas) return;
    Vector2 way = canvas->ToLocal(event.position, GetRect()) - dragStart;
    if (!horizontal) way.x = 0.0f;
    if (!vertical) way.y = 0.0f;
    content->SetAnchoredPosition(contentStart + way);
    // The farther the content is pulled beyond its end, the less it follows the finger.
    const Vector2 back = Overshoot(), size = GetRect().Size();
    const auto resisted = [](float distance, float room) {
        const float share = std::abs(distance) / std::max(room, 1.0f);
        return distance * (1.0f - 0.55f / (1.0f + 0.55f * share));
    };
    Move({resisted(back.x, size.x), resisted(back.y, size.y)});
}

void ScrollArea::OnEndDrag(PointerEvent&) {
    dragged = false;
    if (!inertia) Stop();
}

bool ScrollArea::OnScroll(PointerEvent& event) {
    if (!wheel) return false;
    const Vector2 range = Range();
    Vector2 way{event.scroll.x * WheelStep, -event.scroll.y * WheelStep};
    if (!vertical && way.x == 0.0f) way.x = way.y;
    if (!horizontal || range.x == 0.0f) way.x = 0.0f;
    if (!vertical || range.y == 0.0f) way.y = 0.0f;
    if (way == Vector2{}) return false;
    const Vector2 offset = Offset() + way;
    Stop();
    SetOffset({std::clamp(offset.x, 0.0f, range.x), std::clamp(offset.y, 0.0f, range.y)});
    return true;
}

void ScrollArea::Glide(float seconds) {
    const Vector2 back = Overshoot();
    Vector2 way;
    for (const Axis axis : Axes) {
        float& speed = Along(velocity, axis);
        const float distance = -Along(back, axis);
        if (distance != 0.0f) {
            // Move the content back like a critically damped spring, which stops without oscillating.
            const float rest = std::exp(-SpringStrength * seconds);
            const float pull = (speed + SpringStrength * distance) * seconds;
            const float next = std::abs(distance) < 0.5f ? 0.0f : (distance + pull) * rest;
            speed = (speed - SpringStrength * pull) * rest;
            if (next == 0.0f) speed = 0.0f;
            Along(way, axis) = next - distance;
        } else {
            speed *= std::pow(deceleration, seconds);
            if (std::abs(speed) < SlowestGlide || !Scrolls(axis)) speed = 0.0f;
            Along(way, axis) = speed * seconds;
        }
    }
    if (way != Vector2{}) Move(way);
    TellMoving(way != Vector2{});
}

void ScrollArea::OnLateFrame() {
    const float seconds = GetEngine().time.unscaledDeltaTime;
    if (!content || seconds <= 0.0f) return;
    ShowBars();  // because the content's size might have changed
    if (!dragged) return Glide(seconds);
    // Calculate how fast the finger moves the content, averaged over a few frames.
    const Vector2 position = content->AnchoredPosition();
    const Vector2 now = (position - lastPosition) / seconds;
    velocity = LerpUnclamped(velocity, now, std::min(1.0f, seconds * 20.0f));
    lastPosition = position;
}

void ScrollArea::TellMoving(bool value) {
    if (value == moving) return;
    moving = value;
    onScrolling(moving);
}

void ScrollArea::OnDisabled() {
    dragged = false;
    Stop();
    UiBehaviour::OnDisabled();
}

}  // namespace Platform
