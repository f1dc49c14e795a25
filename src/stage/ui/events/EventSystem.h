#pragma once

#include <vector>

#include "stage/ui/events/UiEvents.h"

namespace Platform {

class Ui;

// Hands the frame's input to the canvases.
class EventSystem {
public:
    explicit EventSystem(Ui& ui) : ui(ui) {}

    // Off: canvases hear nothing.
    bool enabled = true;

    void Handle(const Input& input);

    // Whether the pointer that is down belongs to a canvas, and not to what lies behind.
    bool IsUsed(int pointer) const;
    // Whether a key went down or up in this frame, and no text field or other widget used it as it went down.
    bool GetKeyDown(Key key) const;
    bool GetKeyUp(Key key) const;

    // What gets the keys; none: nobody. Goes by itself when a pointer goes down elsewhere.
    void SetFocus(SceneObject* object);

private:
    struct Pointer {
        PointerEvent event;
        Ref<SceneObject> pressTarget, pressed, behind, dragged, hovered;
        bool down = false, clickable = false;
    };
    // The latest click that counted.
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
    std::vector<Key> usedKeys;  // that are still down, or went up in this frame
    Click latestClick;
    const Input* latest = nullptr;
    Ref<SceneObject> focus;
};

}  // namespace Platform
