#pragma once

#include <vector>

#include "stage/ui/events/UiEvents.h"

namespace Platform {

class Ui;

// Dispatches the input of each frame to the objects on the canvases.
class EventSystem {
public:
    explicit EventSystem(Ui& ui) : ui(ui) {}

    // If false, no input is passed on.
    bool enabled = true;

    void Handle(const Input& input);

    // Returns true while the pointer is held down, provided that it went down on a canvas and not on the scene behind
    // it.
    bool IsUsed(int pointer) const;
    // The next two functions return true if the key was pressed or released in this frame. They ignore keys that a text
    // field or another widget has used.
    bool GetKeyDown(Key key) const;
    bool GetKeyUp(Key key) const;

    // Sets the object that receives key events, or null for none. The object loses the focus when the player presses
    // something else with a finger or the mouse.
    void SetFocus(SceneObject* object);

private:
    struct Pointer {
        PointerEvent event;
        Ref<SceneObject> pressTarget, pressed, behind, dragged, hovered;
        bool down = false, clickable = false;
    };
    // The last click that was accepted.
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
    std::vector<Key> usedKeys;  // keys that widgets have used, until the frame after their release
    Click latestClick;
    const Input* latest = nullptr;
    Ref<SceneObject> focus;
};

}  // namespace Platform
