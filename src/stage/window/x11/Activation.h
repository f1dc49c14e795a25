#pragma once

struct SDL_Window;

namespace Platform::X11 {

// Brings a window to the front, even if the player has used another window in the meantime. SDL's own request would
// then be ignored because it's too old. Does nothing without an X server.
void Activate(SDL_Window& window);

}  // namespace Platform::X11
