#pragma once

#include "platform/loop/Event.h"
#include "stage/ui/events/UiEvents.h"
#include "stage/ui/layout/UiBehaviour.h"
#include "stage/ui/templates/FieldReader.h"

namespace Platform {

class Scrollbar;

// Moves a content larger than its own rectangle by drags and by the wheel. The content glides on after a quick drag
// and springs back from beyond its ends.
class ScrollArea final : public UiBehaviour, public IPressHandler, public IDragHandler, public IScrollHandler {
public:
    Ref<RectTransform> content;
    Ref<Scrollbar> horizontalBar, verticalBar;
    bool horizontal = false, vertical = true;
    bool inertia = true;
    bool wheel = true;          // off for pages, which would stay between two
    float deceleration = 0.1f;  // the share of its speed that is left after a second

    Event<> onScrolled;       // after every movement of the content, by whomever
    Event<bool> onScrolling;  // begins or ends to move by itself or by a finger

    // Units a second.
    Vector2 Velocity() const { return velocity; }
    void SetVelocity(Vector2 value) { velocity = value; }
    void Stop() { velocity = {}; }
    bool IsDragged() const { return dragged; }

    // 0 is the left and the lower end, 1 the right and the upper end.
    Vector2 NormalizedPosition() const;
    void SetNormalizedPosition(Vector2 position);
    // How far the content is moved from its left and its upper end.
    Vector2 Offset() const;
    void SetOffset(Vector2 offset);
    // The largest offset.
    Vector2 Range() const;

    // A finger on the content stops it.
    bool OnHeld() override;
    bool OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    bool OnScroll(PointerEvent& event) override;

    void OnCreated() override;
    void OnStart() override { Move({}); }
    void OnLateFrame() override;
    void OnDisabled() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("content", self.content);
        visit("horizontalBar", self.horizontalBar, MayBeMissing);
        visit("verticalBar", self.verticalBar, MayBeMissing);
        visit("horizontal", self.horizontal);
        visit("vertical", self.vertical);
        visit("inertia", self.inertia);
        visit("wheel", self.wheel);
        visit("deceleration", self.deceleration);
    }

private:
    bool Scrolls(Axis axis) const { return axis == Axis::Horizontal ? horizontal : vertical; }
    // What the content has to move to show no room beyond its ends.
    Vector2 Overshoot() const;
    void Move(Vector2 way);
    void ShowBars();
    void Glide(float seconds);
    void TellMoving(bool moving);

    Vector2 velocity;
    Vector2 dragStart, contentStart;  // of the finger and the content when the drag began
    Vector2 lastPosition, lastOffset;
    bool dragged = false, moving = false;
    Subscription barDrags[2];
};

}  // namespace Platform
