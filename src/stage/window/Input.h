#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "platform/input/Touch.h"

namespace Platform {

// The keys that the program can check. Everything that the player types also arrives as text.
enum class Key {
    Unknown,
    Escape,  // also the back key of a phone
    Menu,
    Enter,
    Tab,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    Space,
    A,
    B,
    C,
    D,
    E,
    F,
    G,
    H,
    I,
    J,
    K,
    L,
    M,
    N,
    O,
    P,
    Q,
    R,
    S,
    T,
    U,
    V,
    W,
    X,
    Y,
    Z,
    Number0,
    Number1,
    Number2,
    Number3,
    Number4,
    Number5,
    Number6,
    Number7,
    Number8,
    Number9,
    F1,
    F2,
    F3,
    F4,
    F5,
    F6,
    F7,
    F8,
    F9,
    F10,
    F11,
    F12,
    Count
};

// A single event from a pointer or the keyboard.
struct InputEvent {
    enum class Kind { PointerDown, PointerMove, PointerUp, PointerCancel, Scroll, KeyDown, KeyUp, Text };
    Kind kind{};
    int pointer = 0;     // the finger's number, or MousePointer
    Vector2 position{};  // of the pointer, in pixels from the lower left corner
    Vector2 scroll{};    // in notches of the wheel, to the right and up
    Key key = Key::Unknown;
    bool repeated = false;  // whether the event repeats because the key is held
    bool shift = false;
    bool control = false;
    std::string text{};  // the typed text, in UTF-8

    static constexpr int MousePointer = 0x10000;  // fingers have smaller numbers
};

// The player's input in the current frame: the events, and the resulting state of keys and pointers. The window
// provides the events, but tests and scripts can, too.
class Input {
public:
    // If false, other fingers are ignored while one finger is down.
    bool multiTouch = true;

    // Adds an event for the next frame.
    void Push(InputEvent event);
    // Cancels all touches. Called when the program loses the focus, because the system may not report the end of a
    // touch to programs in the background.
    void CancelTouches();
    // Starts a frame, and makes the events since the previous frame its input.
    void BeginFrame(double now);

    const std::vector<InputEvent>& Events() const { return events; }
    // Returns the current touches. The left mouse button counts as the finger MousePointer, so that the game plays on a
    // desktop as on a phone.
    const std::vector<Touch>& Touches() const { return touches; }

    // Returns the position of the mouse or of the first finger.
    Vector2 MousePosition() const { return mousePosition; }
    bool IsMouseDown() const { return mouseDown; }

    bool GetKey(Key key) const { return keys[static_cast<size_t>(key)].held; }
    bool GetKeyDown(Key key) const { return keys[static_cast<size_t>(key)].pressed; }
    bool GetKeyUp(Key key) const { return keys[static_cast<size_t>(key)].released; }

private:
    struct KeyState {
        bool held = false, pressed = false, released = false;
    };

    void Apply(const InputEvent& event, double now);
    void ApplyTouch(const InputEvent& event, double now);

    std::vector<InputEvent> arriving, events;
    std::optional<int> firstFinger;  // the first of the fingers that are down
    std::vector<Touch> touches;
    std::vector<double> touchTimes;  // when each touch was last updated
    Vector2 mousePosition;
    bool mouseDown = false;
    std::array<KeyState, static_cast<size_t>(Key::Count)> keys{};
};

}  // namespace Platform
