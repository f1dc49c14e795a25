#include "stage/window/x11/Activation.h"

#include <SDL.h>
#include <SDL_syswm.h>

// Keep this file in a folder of its own. The build compiles several sources of a folder as one file, and the X11
// headers define common words as macros, which would break the other sources.
namespace Platform::X11 {

namespace {

template <class Function>
Function Find(void* library, const char* name) {
    return reinterpret_cast<Function>(SDL_LoadFunction(library, name));
}

}  // namespace

void Activate(SDL_Window& window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(&window, &info) || info.subsystem != SDL_SYSWM_X11) return;
    // Load the X11 library at run time. Some desktops don't have it, so the program must not be linked to it. On a
    // desktop with X11, SDL has already loaded it.
    void* library = SDL_LoadObject("libX11.so.6");
    const auto intern = Find<decltype(&XInternAtom)>(library, "XInternAtom");
    const auto send = Find<decltype(&XSendEvent)>(library, "XSendEvent");
    const auto flush = Find<decltype(&XFlush)>(library, "XFlush");
    if (!intern || !send || !flush) return;
    Display* display = info.info.x11.display;
    // Pretend to be a taskbar. If an ordinary program sends this request, some desktops only let its entry in the
    // taskbar flash.
    constexpr long FromPager = 2, WithoutTime = 0;
    XEvent wish{};
    wish.xclient.type = ClientMessage;
    wish.xclient.window = info.info.x11.window;
    wish.xclient.message_type = intern(display, "_NET_ACTIVE_WINDOW", False);
    wish.xclient.format = 32;
    wish.xclient.data.l[0] = FromPager;
    wish.xclient.data.l[1] = WithoutTime;
    send(display, DefaultRootWindow(display), False, SubstructureNotifyMask | SubstructureRedirectMask, &wish);
    flush(display);
}

}  // namespace Platform::X11
