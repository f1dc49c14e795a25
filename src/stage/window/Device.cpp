#include "stage/window/Device.h"

#include <SDL.h>

#include "stage/window/Clipboard.h"
#include "stage/window/x11/Activation.h"

namespace Platform {

Device::Device()
    : share([](const std::string&, const std::string& text, const std::function<void(bool)>& done) {
          Clipboard::Set(text);
          if (done) done(true);
      }) {}

void Device::Minimize() {
    if (window) SDL_MinimizeWindow(window);
}

void Device::Show() {
    if (!window) return;
    SDL_RestoreWindow(window);
    SDL_RaiseWindow(window);
    X11::Activate(*window);
}

void Device::Vibrate() {
    constexpr float Strength = 0.6f;
    constexpr Uint32 Milliseconds = 60;
    if (!window || SDL_InitSubSystem(SDL_INIT_HAPTIC) != 0) return;
    static SDL_Haptic* const motor = SDL_NumHaptics() > 0 ? SDL_HapticOpen(0) : nullptr;
    if (motor && SDL_HapticRumbleInit(motor) == 0) SDL_HapticRumblePlay(motor, Strength, Milliseconds);
}

void Device::CallPlayer() {
    if (window && !focused) SDL_FlashWindow(window, SDL_FLASH_UNTIL_FOCUSED);
}

void Device::SetFocus(bool value) {
    if (value == focused) return;
    focused = value;
    if (window) focused ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    onFocus(focused);
}

void Device::Open(const std::string& newAddress) {
    address = newAddress;
    onOpened(address);
}

}  // namespace Platform
