#pragma once

#include "platform/loop/Event.h"
#include "stage/ui/events/UiEvents.h"
#include "stage/ui/layout/UiBehaviour.h"
#include "stage/ui/templates/FieldReader.h"

namespace Platform {

class Scrollbar;

// Lets players scroll content that is larger than this area, by dragging it or with the mouse wheel. After a quick
// drag, the content continues to move for a while. If it was pulled beyond its ends, it moves back.
class ScrollArea final : public UiBehaviour, public IPressHandler, public IDragHandler, public IScrollHandler {
public:
    Ref<RectTransform> content;
    Ref<Scrollbar> horizontalBar, verticalBar;
    bool horizontal = false, vertical = true;
    bool inertia = true;
    bool wheel = true;          // if false, the mouse wheel is ignored, for example because it could stop between pages
    float deceleration = 0.1f;  // the fraction of its speed that the content keeps per second, from 0 to 1

    Event<> onScrolled;       // raised when the content has moved, for any reason
    Event<bool> onScrolling;  // raised when the content starts (true) or stops (false) moving

    // The current speed of the content, in canvas units per second.
    Vector2 Velocity() const { return velocity; }
    void SetVelocity(Vector2 value) { velocity = value; }
    void Stop() { velocity = {}; }
    bool IsDragged() const { return dragged; }

    // How far the content is scrolled: 0 means the left or bottom end, and 1 means the right or top end.
    Vector2 NormalizedPosition() const;
    void SetNormalizedPosition(Vector2 position);
    // How far the content is scrolled from its left and top ends, in canvas units.
    Vector2 Offset() const;
    void SetOffset(Vector2 offset);
    // Returns the largest possible offset.
    Vector2 Range() const;

    // Stops the movement of the content when a finger goes down on it.
    bool StopOnPress() override;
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
    // Returns how far the content must be moved, so that there is no empty space beyond its ends.
    Vector2 Overshoot() const;
    void Move(Vector2 way);
    void ShowBars();
    void Glide(float seconds);
    void TellMoving(bool moving);

    Vector2 velocity;
    Vector2 dragStart, contentStart;  // the positions of the finger and of the content at the beginning of the drag
    Vector2 lastPosition, lastOffset;
    bool dragged = false, moving = false;
    Subscription barDrags[2];
};

}  // namespace Platform
