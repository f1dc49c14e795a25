#include "stage/window/InputMethod.h"

#include <SDL.h>

namespace Platform::InputMethod {

void ShowAt(Vector2 place) {
    SDL_Window* window = SDL_WasInit(SDL_INIT_VIDEO) ? SDL_GetKeyboardFocus() : nullptr;
    int width = 0, height = 0, pixels = 0;
    if (window) SDL_GL_GetDrawableSize(window, &pixels, nullptr);
    if (pixels <= 0) return;
    SDL_GetWindowSize(window, &width, &height);
    const float scale = static_cast<float>(width) / static_cast<float>(pixels);
    const SDL_Rect now{static_cast<int>(place.x * scale), height - static_cast<int>(place.y * scale), 1, 1};
    static SDL_Rect latest;
    if (SDL_RectEquals(&now, &latest)) return;  // because each call sends a message to the desktop
    latest = now;
    SDL_SetTextInputRect(&latest);
}

}  // namespace Platform::InputMethod
