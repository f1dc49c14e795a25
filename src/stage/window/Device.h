#pragma once

#include <functional>
#include <string>

#include "platform/loop/Event.h"

struct SDL_Window;

namespace Platform {

// Functions of the device, such as sharing and vibration. Without a display, those that need a window do nothing.
class Device {
public:
    // Returns true while the player is using this program and not another one.
    bool HasFocus() const { return focused; }
    Event<bool> onFocus;

    // Returns the last link that opened the program, for example a link to a replay, or an empty string.
    const std::string& OpenedWith() const { return address; }
    Event<const std::string&> onOpened;

    void Minimize();
    // Restores the window and brings it to the front. Some desktops only highlight it in the taskbar instead.
    void Show();
    // Vibrates briefly, if the device can do that.
    void Vibrate();
    // If the player is using another program, makes this one flash in the taskbar until they return.
    void CallPlayer();
    // Returns how many pixels at the bottom of the screen are covered by an on-screen keyboard, or 0 if there is none.
    float KeyboardHeight() const { return keyboardHeight; }

    // Lets the player share a text with other people, and reports whether they did. On a desktop, copies the text to
    // the clipboard.
    std::function<void(const std::string& title, const std::string& text, std::function<void(bool)> done)> share;

    // The following functions are for the window and for the code that starts the program.
    Device();
    void Follow(SDL_Window* shownWindow) { window = shownWindow; }
    // Sets whether the player is using this program, which is true at first. While it is true, the display doesn't turn
    // off automatically.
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
