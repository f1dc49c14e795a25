#include "stage/window/Clipboard.h"

#include <SDL.h>

namespace Platform::Clipboard {

namespace {

std::string own;

}  // namespace

std::string Get() {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return own;
    char* text = SDL_GetClipboardText();
    std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}

void Set(const std::string& text) {
    if (SDL_WasInit(SDL_INIT_VIDEO)) {
        SDL_SetClipboardText(text.c_str());
    } else {
        own = text;
    }
}

}  // namespace Platform::Clipboard
