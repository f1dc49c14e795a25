#pragma once

struct SDL_Window;

namespace Platform::X11 {

// Has the desktop bring a window to its player, also if he has touched another one since: it takes SDL's own wish for
// an old one then. Does nothing where there is no X server.
void Activate(SDL_Window& window);

}  // namespace Platform::X11
