#pragma once

#include "platform/scene/Ref.h"
#include "stage/window/Input.h"

namespace Platform {

class Graphic;
class SceneObject;

// A graphic that is under a point of the screen, and the graphic's object.
struct UiHit {
    Graphic* graphic = nullptr;
    SceneObject* object = nullptr;
};

// The state of a finger or of the mouse. Event handlers on canvases receive it.
struct PointerEvent {
    int pointer = 0;          // the finger's or the mouse's number, as in InputEvent
    Vector2 position;         // in screen pixels, counted from the lower left corner
    Vector2 delta;            // movement since the previous event
    Vector2 pressPosition;    // where the pointer went down
    Vector2 scroll;           // movement of the mouse wheel, in notches
    double time = 0.0;        // in seconds of real time
    Ref<SceneObject> target;  // the topmost object under the pointer
    // True if the pointer went down on a canvas. A handler can set this to false, so that the scene behind the canvas
    // also reacts to the pointer. See EventSystem::IsUsed.
    bool used = true;
};

// Defines how long clicks are ignored after another click at the same place. Without this pause, players who tap twice
// could hit something that has just appeared there. The pause is shorter between two clicks of the kind Closing, and
// there is none between two Quick ones.
enum class Clicks {
    None,     // doesn't accept clicks, for example because it is disabled
    Single,   // the normal pause, for most widgets
    Closing,  // for closing popups, because players might close several in a row
    Quick     // for arrows and chat phrases, which players tap quickly
};

// Implement the following interfaces in behaviours on a canvas. A pointer's events go to the topmost object under the
// pointer. If this object has no suitable handler, they go to its closest ancestor that has one.
class IPressHandler {
public:
    virtual ~IPressHandler() = default;
    virtual void OnPointerDown(PointerEvent&) {}
    // Called when the pointer is lifted, even if it is no longer over the object. Also called when the press becomes a
    // drag that another object handles.
    virtual void OnPointerUp(PointerEvent&) {}
    // Returns which kind of click the object accepts. Called when the pointer is lifted over the object on which it
    // went down. If the click is accepted, OnPointerClick follows.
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
    // Returns true if this object handles the drag. Otherwise, the closest ancestor with a drag handler is asked.
    virtual bool OnBeginDrag(PointerEvent&) { return true; }
    virtual void OnDrag(PointerEvent&) {}
    virtual void OnEndDrag(PointerEvent&) {}
};

class IScrollHandler {
public:
    virtual ~IScrollHandler() = default;
    // Returns true if this object has used the movement of the mouse wheel. Otherwise, the closest ancestor with a
    // scroll handler is asked.
    virtual bool OnScroll(PointerEvent&) = 0;
    // Called when a pointer goes down on the object or on one of its descendants. Returns true if the contents were
    // scrolling so fast that the player can't have aimed at anything. The press then only stops the scrolling.
    virtual bool StopOnPress() { return false; }
};

// Receives key presses and typed text while its object has the focus.
class IKeyHandler {
public:
    virtual ~IKeyHandler() = default;
    // Returns true if the handler has used the key. EventSystem::GetKeyDown and GetKeyUp then ignore it.
    virtual bool OnKey(const InputEvent&) = 0;
    virtual void OnFocus(bool) {}
};

}  // namespace Platform
