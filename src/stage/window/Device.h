#pragma once

#include <functional>
#include <string>

#include "platform/loop/Event.h"

struct SDL_Window;

namespace Platform {

// What the machine does for a program besides pictures and sound. Without a display nothing of it happens.
class Device {
public:
    // Whether the player is with this program and not with another one.
    bool HasFocus() const { return focused; }
    Event<bool> onFocus;

    // The address that the program was opened with last, such as an invitation's; empty if there was none.
    const std::string& OpenedWith() const { return address; }
    Event<const std::string&> onOpened;

    void Minimize();
    // Whether ten frames a second are enough while the window is minimised, because nothing goes on that needs more.
    bool mayRest = false;
    // Back again, before all others. Some desktops only tell the player that it would like to be there.
    void Show();
    // Once and shortly, where there is something that can.
    void Vibrate();
    // Whoever is with another program sees among his windows that this one waits for him, until he is back.
    void CallPlayer();
    // How many pixels of the screen, from below, the keyboard on it covers: 0 where people have one of their own.
    float KeyboardHeight() const { return keyboardHeight; }

    // Lets the player hand a text on to others, and tells whether he did. A desktop keeps it for him to be pasted.
    std::function<void(const std::string& title, const std::string& text, std::function<void(bool)> done)> share;

    // For the window, and for whoever starts the program.
    Device();
    void Follow(SDL_Window* shownWindow) { window = shownWindow; }
    // The screen does not go dark by itself while he is here, which is so from the start.
    void SetFocus(bool value);
    void SetKeyboardHeight(float pixels) { keyboardHeight = pixels; }
    void Open(const std::string& newAddress);

private:
    SDL_Window* window = nullptr;
    bool focused = true;
    float keyboardHeight = 0.0f;
    std::string address;
};

}  // namespace Platform
