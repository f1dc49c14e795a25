#include "stage/window/Minimizing.h"

#include <SDL.h>

#include <string_view>

namespace Platform {

bool ReportsMinimizing() {
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver && driver == std::string_view("x11");
}

}  // namespace Platform
