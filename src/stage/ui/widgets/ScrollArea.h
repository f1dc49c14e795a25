#pragma once

#include "platform/loop/Event.h"
#include "stage/ui/events/UiEvents.h"
#include "stage/ui/layout/UiBehaviour.h"
#include "stage/ui/templates/FieldReader.h"

namespace Platform {

class Scrollbar;

// Scrolls a content that is larger than this rectangle, by drags and the mouse wheel. After a quick drag, the content
// keeps moving for a while. If it was pulled past its ends, it springs back.
class ScrollArea final : public UiBehaviour, public IPressHandler, public IDragHandler, public IScrollHandler {
public:
    Ref<RectTransform> content;
    Ref<Scrollbar> horizontalBar, verticalBar;
    bool horizontal = false, vertical = true;
    bool inertia = true;
    bool wheel = true;          // off for pages, because the wheel could stop between two of them
    float deceleration = 0.1f;  // the fraction of its speed that is left after a second

    Event<> onScrolled;       // the content has moved, for any reason
    Event<bool> onScrolling;  // the content starts or stops moving, by a finger or inertia

    // In canvas units per second.
    Vector2 Velocity() const { return velocity; }
    void SetVelocity(Vector2 value) { velocity = value; }
    void Stop() { velocity = {}; }
    bool IsDragged() const { return dragged; }

    // 0 is the left or bottom end, 1 the right or top end.
    Vector2 NormalizedPosition() const;
    void SetNormalizedPosition(Vector2 position);
    // How far the content is scrolled from its left and top ends.
    Vector2 Offset() const;
    void SetOffset(Vector2 offset);
    // The largest possible offset.
    Vector2 Range() const;

    // Stops the content when a finger goes down on it.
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
    // How far the content must move so that there is no empty space beyond its ends.
    Vector2 Overshoot() const;
    void Move(Vector2 way);
    void ShowBars();
    void Glide(float seconds);
    void TellMoving(bool moving);

    Vector2 velocity;
    Vector2 dragStart, contentStart;  // positions of the finger and the content when the drag began
    Vector2 lastPosition, lastOffset;
    bool dragged = false, moving = false;
    Subscription barDrags[2];
};

}  // namespace Platform
