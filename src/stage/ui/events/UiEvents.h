#pragma once

#include "platform/scene/Ref.h"
#include "stage/window/Input.h"

namespace Platform {

class Graphic;
class SceneObject;

// Something under a point of the screen.
struct UiHit {
    Graphic* graphic = nullptr;
    SceneObject* object = nullptr;
};

// A finger or the mouse over the canvases.
struct PointerEvent {
    int pointer = 0;          // as InputEvent has it
    Vector2 position;         // pixels of the screen from its lower left corner
    Vector2 delta;            // since the event before
    Vector2 pressPosition;    // where it went down
    Vector2 scroll;           // of a wheel, in notches
    double time = 0.0;        // unscaled
    Ref<SceneObject> target;  // the uppermost object that it hits
    // Others that follow pointers, such as gestures on the court, leave one alone that was used. Going down on a canvas
    // uses it, unless a handler says otherwise.
    bool used = true;
};

// How clicks at one place follow each other. A finger that taps twice means what it has touched first: whatever lies
// under it by then hears of it only after a pause. The pause is shorter, or none, between two of a kind.
enum class Clicks {
    None,     // as on what is off
    Single,   // most
    Closing,  // a short one: who closes a popup may close the next one, too
    Quick     // none, as of arrows and of what is said in a chat
};

// To be implemented by behaviours of a canvas. A pointer's events go to the uppermost graphic that it hits, or else to
// the closest object above it in the tree that has such a behaviour.
class IPressHandler {
public:
    virtual ~IPressHandler() = default;
    virtual void OnPointerDown(PointerEvent&) {}
    // Wherever the pointer is by then; also when a drag has taken it over.
    virtual void OnPointerUp(PointerEvent&) {}
    // Asked when a pointer goes up on this object that went down on it.
    virtual Clicks TakesClicks() const { return Clicks::None; }
    virtual void OnPointerClick(PointerEvent&) {}
};

class IHoverHandler {
public:
    virtual ~IHoverHandler() = default;
    virtual void OnPointerEnter(PointerEvent&) {}
    virtual void OnPointerExit(PointerEvent&) {}
};

class IDragHandler {
public:
    virtual ~IDragHandler() = default;
    // Whether it takes the drag; if not, the next one up the tree is asked.
    virtual bool OnBeginDrag(PointerEvent&) { return true; }
    virtual void OnDrag(PointerEvent&) {}
    virtual void OnEndDrag(PointerEvent&) {}
};

class IScrollHandler {
public:
    virtual ~IScrollHandler() = default;
    // Whether it used the wheel; if not, the next one up the tree is asked.
    virtual bool OnScroll(PointerEvent&) = 0;
    // A pointer went down on it, or on something within. Whether that alone was meant: what goes by is not aimed at.
    virtual bool OnHeld() { return false; }
};

// Gets keys and typed text while it has the focus.
class IKeyHandler {
public:
    virtual ~IKeyHandler() = default;
    // Whether the key was used; see EventSystem::GetKeyUp.
    virtual bool OnKey(const InputEvent&) = 0;
    virtual void OnFocus(bool) {}
};

}  // namespace Platform
