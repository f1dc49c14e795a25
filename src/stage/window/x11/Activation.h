#pragma once

struct SDL_Window;

namespace Platform::X11 {

// Brings a window to the front, even if the player has clicked on another window since. The desktop would ignore SDL's
// own function in that case. Does nothing if the desktop doesn't use X11.
void Activate(SDL_Window& window);

}  // namespace Platform::X11
