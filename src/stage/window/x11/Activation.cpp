#include "stage/window/x11/Activation.h"

#include <SDL.h>
#include <SDL_syswm.h>

// In a folder of its own, as these headers define common words.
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
    // SDL has loaded it; nothing else here needs it, nor does every desktop have it.
    void* library = SDL_LoadObject("libX11.so.6");
    const auto intern = Find<decltype(&XInternAtom)>(library, "XInternAtom");
    const auto send = Find<decltype(&XSendEvent)>(library, "XSendEvent");
    const auto flush = Find<decltype(&XFlush)>(library, "XFlush");
    if (!intern || !send || !flush) return;
    Display* display = info.info.x11.display;
    // As task bars ask for it. When a program does, some window managers only have its entry there blink.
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
