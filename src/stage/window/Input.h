#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "platform/input/Touch.h"

namespace Platform {

// The keys whose state the program can check. Text that the player types also arrives as text events.
enum class Key {
    Unknown,
    Escape,  // and the back key of phones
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

// One event of the keyboard, the mouse or a finger.
struct InputEvent {
    enum class Kind { PointerDown, PointerMove, PointerUp, PointerCancel, Scroll, KeyDown, KeyUp, Text };
    Kind kind{};
    int pointer = 0;     // number of the finger, or MousePointer for the mouse
    Vector2 position{};  // position in pixels from the lower left corner
    Vector2 scroll{};    // notches of the mouse wheel, to the right and up
    Key key = Key::Unknown;
    bool repeated = false;  // true if the key is being held and repeats its event
    bool shift = false;
    bool control = false;
    std::string text{};  // what the player has typed, in UTF-8

    static constexpr int MousePointer = 0x10000;  // larger than the number of any finger
};

// The player's input in the current frame: its events, and the resulting state of keys and touches. The events usually
// come from the window, but tests and scripts can add some, too.
class Input {
public:
    // If false, only one finger counts: while it is down, all other fingers are ignored.
    bool multiTouch = true;

    // Adds an event, which takes effect in the next frame.
    void Push(InputEvent event);
    // Cancels all touches. This is necessary when the player switches to another program, because the operating system
    // might not report that a finger was lifted there.
    void CancelTouches();
    // Starts a new frame with all events that were added since the previous one.
    void BeginFrame(double now);

    const std::vector<InputEvent>& Events() const { return events; }
    // Returns all fingers that touch the screen. A pressed left mouse button counts as a finger, too, so that the game
    // can be played on a desktop in the same way as on a phone.
    const std::vector<Touch>& Touches() const { return touches; }

    // Returns the position of the mouse or of the finger that touched the screen first.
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
    std::optional<int> firstFinger;  // the finger that went down first
    std::vector<Touch> touches;
    std::vector<double> touchTimes;  // time at which each touch was last updated
    Vector2 mousePosition;
    bool mouseDown = false;
    std::array<KeyState, static_cast<size_t>(Key::Count)> keys{};
};

}  // namespace Platform
