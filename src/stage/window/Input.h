#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "platform/input/Touch.h"

namespace Platform {

// What the program asks for by name. Everything else arrives as text.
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

// One thing that happened, in the order in which it came.
struct InputEvent {
    enum class Kind { PointerDown, PointerMove, PointerUp, PointerCancel, Scroll, KeyDown, KeyUp, Text };
    Kind kind{};
    int pointer = 0;     // the finger; MousePointer for the mouse
    Vector2 position{};  // of the pointer
    Vector2 scroll{};    // in notches, up and right
    Key key = Key::Unknown;
    bool repeated = false;  // a key that is held
    bool shift = false;
    bool control = false;
    std::string text{};  // what was typed, UTF-8

    static constexpr int MousePointer = 0x10000;  // fingers have smaller numbers
};

// What the player does, by frame: a list of events, and the state that they leave. The window fills it, and so can
// a test or a script.
class Input {
public:
    // Off: while one finger is down, others are not there.
    bool multiTouch = true;

    // Hands in what happened since the last frame.
    void Push(InputEvent event);
    // Lets go of all fingers, as the system does not tell a program in the background of their end.
    void CancelTouches();
    // Makes what has arrived the input of the frame that begins.
    void BeginFrame(double now);

    const std::vector<InputEvent>& Events() const { return events; }
    // The mouse's left button counts as the finger MousePointer, so that a desktop plays like a phone.
    const std::vector<Touch>& Touches() const { return touches; }

    // The mouse, or the first finger.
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
    std::optional<int> firstFinger;  // that is down
    std::vector<Touch> touches;
    std::vector<double> touchTimes;  // beside the touches: when each was last seen
    Vector2 mousePosition;
    bool mouseDown = false;
    std::array<KeyState, static_cast<size_t>(Key::Count)> keys{};
};

}  // namespace Platform
