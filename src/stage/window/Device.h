#pragma once

#include <functional>
#include <string>

#include "platform/loop/Event.h"

struct SDL_Window;

namespace Platform {

// Functions of the player's device, such as sharing and vibration. If there is no window, the functions that need one
// do nothing.
class Device {
public:
    // Returns whether the player is currently using this program and not another one.
    bool HasFocus() const { return focused; }
    Event<bool> onFocus;

    // Returns the link that last opened the program, for example a link to a replay. Returns an empty string if there
    // was none.
    const std::string& OpenedWith() const { return address; }
    Event<const std::string&> onOpened;

    void Minimize();
    // If true, the program draws only ten frames per second while its window is minimised.
    bool mayRest = false;
    // Restores the window if it is minimised, and brings it to the front. Some desktops only highlight the window in
    // the taskbar instead.
    void Show();
    // Vibrates briefly, if the device can do that.
    void Vibrate();
    // If the player is using another program, makes this program flash in the taskbar until the player returns.
    void CallPlayer();
    // Returns how many pixels at the bottom of the screen are covered by an on-screen keyboard.
    float KeyboardHeight() const { return keyboardHeight; }

    // Lets the player share a text with other people. Calls `done` with true if the player has shared it. On a desktop,
    // copies the text to the clipboard instead.
    std::function<void(const std::string& title, const std::string& text, std::function<void(bool)> done)> share;

    // Only the window and the code that starts the program should call the following functions.
    Device();
    void Follow(SDL_Window* shownWindow) { window = shownWindow; }
    // Sets whether the player is currently using this program. Until the first call, this is assumed to be the case.
    // While the player is using the program, the display doesn't turn off automatically.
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
