#pragma once

#include "platform/scene/Ref.h"
#include "stage/window/Input.h"

namespace Platform {

class Graphic;
class SceneObject;

// A graphic under a point of the screen, with its object.
struct UiHit {
    Graphic* graphic = nullptr;
    SceneObject* object = nullptr;
};

// The state of a finger or the mouse, which handlers on canvases get.
struct PointerEvent {
    int pointer = 0;          // the number from InputEvent
    Vector2 position;         // in screen pixels, from the lower left corner
    Vector2 delta;            // since the previous event
    Vector2 pressPosition;    // where the pointer went down
    Vector2 scroll;           // of the mouse wheel, in notches
    double time = 0.0;        // in unscaled seconds
    Ref<SceneObject> target;  // the topmost object under the pointer
    // True if the pointer went down on a canvas, unless a handler clears it to let the pointer through to the scene.
    // See EventSystem::IsUsed.
    bool used = true;
};

// Decides how soon a click may follow another one at the same place. A player who double-taps means what they touched
// first, so whatever appears there after the first tap reacts only after a pause. Between two clicks of the same kind,
// the pause is shorter or absent.
enum class Clicks {
    None,     // ignores clicks, for example while disabled
    Single,   // for most widgets
    Closing,  // a short pause, because players may close several popups in a row
    Quick     // no pause, for arrows and chat phrases
};

// Implement these interfaces in behaviours on a canvas. A pointer's events go to the topmost graphic under it, or to
// the closest ancestor with a suitable handler if that object has none.
class IPressHandler {
public:
    virtual ~IPressHandler() = default;
    virtual void OnPointerDown(PointerEvent&) {}
    // Called wherever the pointer is when it's lifted, and also when a drag takes over the pointer.
    virtual void OnPointerUp(PointerEvent&) {}
    // Called when a pointer is lifted over the object on which it went down. Returns the kind of click that the object
    // accepts.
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
    // Returns true to take the drag. Otherwise, the next handler up the tree is asked.
    virtual bool OnBeginDrag(PointerEvent&) { return true; }
    virtual void OnDrag(PointerEvent&) {}
    virtual void OnEndDrag(PointerEvent&) {}
};

class IScrollHandler {
public:
    virtual ~IScrollHandler() = default;
    // Returns true if the handler used the wheel. Otherwise, the next handler up the tree is asked.
    virtual bool OnScroll(PointerEvent&) = 0;
    // Called when a pointer goes down on the object or a descendant. Returns true if this only stops the scrolling: the
    // content moved too fast for the player to aim at anything in it, so nothing in it is pressed.
    virtual bool OnHeld() { return false; }
};

// Receives keys and typed text while its object has the focus.
class IKeyHandler {
public:
    virtual ~IKeyHandler() = default;
    // Returns true if the handler used the key, which then doesn't count for EventSystem::GetKeyDown and GetKeyUp.
    virtual bool OnKey(const InputEvent&) = 0;
    virtual void OnFocus(bool) {}
};

}  // namespace Platform
