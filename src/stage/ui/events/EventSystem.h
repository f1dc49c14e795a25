#pragma once

#include <vector>

#include "stage/ui/events/UiEvents.h"

namespace Platform {

class Ui;

// Passes the frame's input to the canvases.
class EventSystem {
public:
    explicit EventSystem(Ui& ui) : ui(ui) {}

    // If false, canvases get no input.
    bool enabled = true;

    void Handle(const Input& input);

    // Returns true while a pointer is down that was pressed on a canvas, and not on the scene behind.
    bool IsUsed(int pointer) const;
    // GetKeyDown and GetKeyUp return true if the key was pressed or released in this frame, unless a text field or
    // another widget used the key press.
    bool GetKeyDown(Key key) const;
    bool GetKeyUp(Key key) const;

    // Sets the object that gets key events, or null for none. It also loses the focus when a finger or the mouse
    // presses something else.
    void SetFocus(SceneObject* object);

private:
    struct Pointer {
        PointerEvent event;
        Ref<SceneObject> pressTarget, pressed, behind, dragged, hovered;
        bool down = false, clickable = false;
    };
    // The last click that wasn't ignored.
    struct Click {
        Clicks kind = Clicks::None;
        Vector2 position;
        double age = 0.0;  // in seconds
    };

    Pointer& Find(int pointer);
    SceneObject* Hit(Vector2 position);
    void Move(Pointer& pointer, const InputEvent& event, double time);
    SceneObject* FindTarget(const Pointer& pointer);
    SceneObject* FindBehind(const Pointer& pointer);
    void Press(Pointer& pointer);
    void Release(Pointer& pointer, bool canceled);
    bool Counts(const PointerEvent& click, Clicks kind);
    bool HasLeftItsPlace(const PointerEvent& event) const;
    void Drag(Pointer& pointer);
    void Forget(Pointer& finger);
    void Scroll(Pointer& pointer);
    void SendKey(const InputEvent& event);

    Ui& ui;
    std::vector<Pointer> pointers;
    std::vector<UiHit> hits;
    std::vector<Key> usedKeys;  // still down, or released in this frame
    Click latestClick;
    const Input* latest = nullptr;
    Ref<SceneObject> focus;
};

}  // namespace Platform
