#include "stage/window/Input.h"

#include <algorithm>
#include <cstddef>
#include <map>

namespace Platform {

void Input::Push(InputEvent event) {
    if (event.kind <= InputEvent::Kind::PointerCancel) {
        const bool isFirst = !firstFinger || firstFinger == event.pointer;
        if (!isFirst && !multiTouch) return;
        const bool ends = event.kind == InputEvent::Kind::PointerUp || event.kind == InputEvent::Kind::PointerCancel;
        if (isFirst && ends) firstFinger.reset();
        if (isFirst && event.kind == InputEvent::Kind::PointerDown) firstFinger = event.pointer;
    }
    arriving.push_back(std::move(event));
}

void Input::CancelTouches() {
    std::map<int, Vector2> held;
    for (const Touch& touch : touches) held[touch.fingerId] = touch.position;
    for (const InputEvent& event : arriving) {
        if (event.kind == InputEvent::Kind::PointerDown) held[event.pointer] = event.position;
    }
    for (const auto& [pointer, position] : held) {
        InputEvent end{.kind = InputEvent::Kind::PointerCancel, .pointer = pointer};
        end.position = position;
        Push(std::move(end));
    }
    firstFinger.reset();
}

void Input::BeginFrame(double now) {
    for (KeyState& key : keys) key.pressed = key.released = false;
    for (size_t i = touches.size(); i-- > 0;) {
        if (touches[i].phase == TouchPhase::Ended || touches[i].phase == TouchPhase::Canceled) {
            touches.erase(touches.begin() + static_cast<std::ptrdiff_t>(i));
            touchTimes.erase(touchTimes.begin() + static_cast<std::ptrdiff_t>(i));
        } else {
            // A new touch keeps its first position for one frame, even if the finger has already moved on. That frame
            // is over, so apply the movement now.
            const Vector2 way = touches[i].phase == TouchPhase::Began ? touches[i].deltaPosition : Vector2{};
            touches[i].phase = way == Vector2{} ? TouchPhase::Stationary : TouchPhase::Moved;
            touches[i].position += way;
            touches[i].deltaPosition = way;
            touches[i].deltaTime = static_cast<float>(now - touchTimes[i]);
            touchTimes[i] = now;
        }
    }

    events.clear();
    // If a finger taps very quickly, it goes down and up within a single frame. To avoid missing the tap, handle only
    // one of these events per frame and finger. All later events of that finger wait for the next frames.
    std::vector<InputEvent> later;
    for (InputEvent& event : arriving) {
        const auto sameFinger = [&](const InputEvent& other) {
            return other.pointer == event.pointer && other.kind <= InputEvent::Kind::PointerCancel;
        };
        const auto comesOrGoes = [&](const InputEvent& other) {
            return sameFinger(other) && other.kind != InputEvent::Kind::PointerMove;
        };
        const bool isTooMuch = comesOrGoes(event) && std::ranges::any_of(events, comesOrGoes);
        if (isTooMuch || (sameFinger(event) && std::ranges::any_of(later, sameFinger))) {
            later.push_back(std::move(event));
        } else {
            Apply(event, now);
            events.push_back(std::move(event));
        }
    }
    arriving = std::move(later);
}

void Input::Apply(const InputEvent& event, double now) {
    using Kind = InputEvent::Kind;
    KeyState& key = keys[static_cast<size_t>(event.key)];
    switch (event.kind) {
        case Kind::PointerDown:
        case Kind::PointerMove:
        case Kind::PointerUp:
        case Kind::PointerCancel:
            if (event.pointer == InputEvent::MousePointer || touches.empty() ||
                touches.front().fingerId == event.pointer) {
                mousePosition = event.position;
                if (event.kind != Kind::PointerMove) mouseDown = event.kind == Kind::PointerDown;
            }
            ApplyTouch(event, now);
            break;
        case Kind::KeyDown:
            key.pressed = key.pressed || !event.repeated;
            key.held = true;
            break;
        case Kind::KeyUp:
            key.released = true;
            key.held = false;
            break;
        case Kind::Scroll:
        case Kind::Text: break;
    }
}

void Input::ApplyTouch(const InputEvent& event, double now) {
    const auto known = std::ranges::find(touches, event.pointer, &Touch::fingerId);
    if (event.kind == InputEvent::Kind::PointerDown) {
        if (known != touches.end()) return;
        touches.push_back({event.pointer, TouchPhase::Began, event.position, {}, 0.0f});
        touchTimes.push_back(now);
        return;
    }
    if (known == touches.end()) return;
    const Vector2 way = event.position - known->position;
    if (known->phase == TouchPhase::Began) {
        known->deltaPosition = way;
        return;
    }
    known->deltaPosition += way;
    known->position = event.position;
    if (event.kind == InputEvent::Kind::PointerUp) {
        known->phase = TouchPhase::Ended;
    } else if (event.kind == InputEvent::Kind::PointerCancel) {
        known->phase = TouchPhase::Canceled;
    } else if (known->phase == TouchPhase::Stationary) {
        known->phase = TouchPhase::Moved;
    }
}

}  // namespace Platform
