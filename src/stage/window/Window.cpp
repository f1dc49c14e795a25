#include "stage/window/Window.h"

#include <SDL.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <stdexcept>
#include <string_view>
#include <tuple>
#include <utility>

#include "platform/loop/Engine.h"
#include "stage/rendering/Texture.h"
#include "stage/window/Device.h"
#include "stage/window/Input.h"
#include "stage/window/Screen.h"

namespace Platform {

namespace {

[[noreturn]] void Fail(const char* what) { throw std::runtime_error(std::string(what) + ": " + SDL_GetError()); }

Key ToKey(SDL_Keycode code) {
    const auto in = [code](SDL_Keycode first, SDL_Keycode last) { return code >= first && code <= last; };
    const auto after = [](Key first, int steps) { return static_cast<Key>(static_cast<int>(first) + steps); };
    if (in(SDLK_a, SDLK_z)) return after(Key::A, code - SDLK_a);
    if (in(SDLK_0, SDLK_9)) return after(Key::Number0, code - SDLK_0);
    if (in(SDLK_F1, SDLK_F12)) return after(Key::F1, code - SDLK_F1);
    switch (code) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK: return Key::Escape;
        case SDLK_MENU:
        case SDLK_APPLICATION: return Key::Menu;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return Key::Enter;
        case SDLK_TAB: return Key::Tab;
        case SDLK_BACKSPACE: return Key::Backspace;
        case SDLK_DELETE: return Key::Delete;
        case SDLK_LEFT: return Key::Left;
        case SDLK_RIGHT: return Key::Right;
        case SDLK_UP: return Key::Up;
        case SDLK_DOWN: return Key::Down;
        case SDLK_HOME: return Key::Home;
        case SDLK_END: return Key::End;
        case SDLK_SPACE: return Key::Space;
        default: return Key::Unknown;
    }
}

// Shortcuts lie where a Latin keyboard has them for who writes in another script, such as Greek, Russian or Arabic.
Key ToKey(const SDL_Keysym& pressed) {
    constexpr SDL_Keycode Greek = 0x370;  // the first script behind Latin
    const bool isOfOtherScript = pressed.sym >= Greek && pressed.sym < SDLK_SCANCODE_MASK;
    const bool isLetter = pressed.scancode >= SDL_SCANCODE_A && pressed.scancode <= SDL_SCANCODE_Z;
    return ToKey(isOfOtherScript && isLetter ? SDLK_a + (pressed.scancode - SDL_SCANCODE_A) : pressed.sym);
}

}  // namespace

std::pair<int, int> Window::SizeOn(int desktopWidth, int desktopHeight) {
    constexpr int LaptopWidth = 1366, LaptopHeight = 768;
    const auto along = [](int desktop, int laptop) {
        return std::max(desktop * 75 / 100, std::min(desktop, laptop) * 90 / 100);
    };
    return {along(desktopWidth, LaptopWidth), along(desktopHeight, LaptopHeight)};
}

int Window::FrameRateOn(int displayRate, int wanted) {
    constexpr int Usual = 60;
    if (wanted < Usual || displayRate <= wanted + 1) return wanted;  // who wants fewer means it
    // Also where they come out even, a picture that is ready just as the display turns stands for a beat more or less.
    // That is only too short to be seen on the fastest displays, for which so many pictures would take too long.
    constexpr int Fastest = 180;
    const int beyond = displayRate % wanted;
    const bool isEven = beyond <= 1 || beyond == wanted - 1;  // some show 239
    if (displayRate > Fastest && isEven) return wanted;
    constexpr int Margin = 20;  // vertical sync gives the beat, and this is none of its own
    return displayRate + displayRate / Margin;
}

Window::Window(const std::string& title, int width, int height, Smoothing smoothing) {
    // Touches that SDL makes of the mouse, and the other way round, would arrive twice.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    // Who comes back from another window by a click means what he clicks on.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    // What somebody composes of several keys is shown by his input method, as the game only takes the result.
    SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");
    // What the desktop calls the program where it shows no title, as among what sounds and what keeps it awake.
    SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());
    SDL_setenv("SDL_VIDEO_X11_WMCLASS", title.c_str(), 0);  // on Wayland, too
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("no display");
    // Without any other SDL takes this driver by itself, and nobody would see the window.
    if (!SDL_getenv("SDL_VIDEODRIVER") && SDL_GetCurrentVideoDriver() == std::string_view("offscreen"))
        throw std::runtime_error("no display can be reached; --text plays without one");
    if (width == 0) {
        SDL_Rect desktop{0, 0, 1280, 800};
        SDL_GetDisplayUsableBounds(0, &desktop);
        std::tie(width, height) = SizeOn(desktop.w, desktop.h);
    }
    Open(title, width, height, smoothing != Smoothing::Off);
    graphicsDevice = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const bool software =
        graphicsDevice.find("llvmpipe") != std::string::npos || graphicsDevice.find("softpipe") != std::string::npos;
    if (software && smoothing == Smoothing::Auto) {
        Close();
        Open(title, width, height, false);
    }
    SetVerticalSync(true);
    SDL_StartTextInput();
}

void Window::Open(const std::string& title, int width, int height, bool smooth) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, smooth);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, smooth ? 4 : 0);
    samples = smooth ? 4 : 1;
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                              SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window && smooth) return Open(title, width, height, false);  // some graphics have one sample a pixel
    if (!window) Fail("no window with OpenGL ES 3");
    context = SDL_GL_CreateContext(window);
    if (!context) Fail("no OpenGL ES 3");
}

void Window::Close() {
    SDL_GL_DeleteContext(context);
    SDL_DestroyWindow(window);
}

Window::~Window() {
    Close();
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::Measure(Screen& screen) const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    if (width <= 0 || height <= 0) return;  // for a moment, as when it is put away
    float across = Screen::UsualDpi, upwards = Screen::UsualDpi;
    if (SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window), nullptr, &across, &upwards) != 0) {
        across = upwards = Screen::UsualDpi;
    }
    screen.Set(width, height, (across + upwards) / 2.0f);
}

bool Window::IsMinimized() const { return SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED; }

void Window::Swap() { SDL_GL_SwapWindow(window); }

void Window::SetVerticalSync(bool on) {
    if (on == verticalSync) return;
    SDL_GL_SetSwapInterval(on);
    verticalSync = SDL_GL_GetSwapInterval() != 0;  // not every driver has it
}

void Window::KeepBeat(Engine& engine, bool mayRest) {
    constexpr int RestingRate = 10;
    if (engine.frameRate != frameRate) wantedFrameRate = engine.frameRate;  // somebody else has set it
    if (isPutAway && mayRest) {
        engine.frameRate = frameRate = std::min(wantedFrameRate, RestingRate);
        return;
    }
    SDL_DisplayMode display{};
    SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &display);
    engine.frameRate = frameRate = FrameRateOn(verticalSync ? display.refresh_rate : 0, wantedFrameRate);
}

void Window::SetSign(const Image& image) {
    const auto row = [&](int y) { return image.pixels.begin() + y * image.width; };
    std::vector<Color32> downwards;
    for (int y = image.height; y-- > 0;) downwards.insert(downwards.end(), row(y), row(y + 1));
    const int pitch = image.width * static_cast<int>(sizeof(Color32));
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(downwards.data(), image.width, image.height, 32, pitch,
                                                              SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(window, surface);
    SDL_FreeSurface(surface);
}

void Window::Poll(Engine& engine, Input& input, Screen& screen, Device& device) {
    using Kind = InputEvent::Kind;
    // Several windows of a process take turns frame by frame.
    if (SDL_GL_GetCurrentContext() != context) SDL_GL_MakeCurrent(window, context);
    int windowWidth = 0, windowHeight = 0;
    SDL_GetWindowSize(window, &windowWidth, &windowHeight);
    const auto width = static_cast<float>(screen.Width()), height = static_cast<float>(screen.Height());
    const auto push = [&](Kind kind, int pointer, float x, float y) {
        InputEvent event{.kind = kind, .pointer = pointer};
        event.position = {x * width, (1.0f - y) * height};
        input.Push(std::move(event));
    };
    const auto pushMouse = [&](Kind kind, int x, int y) {
        push(kind, InputEvent::MousePointer, static_cast<float>(x) / static_cast<float>(windowWidth),
             static_cast<float>(y) / static_cast<float>(windowHeight));
    };

    SDL_Event event;
    bool isShortcut = false;  // whose letter some keyboards type as well
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
            case SDL_QUIT: engine.Quit(); break;
            case SDL_WINDOWEVENT:
                if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) Measure(screen);
                if (event.window.event == SDL_WINDOWEVENT_DISPLAY_CHANGED) Measure(screen);  // with another dpi
                if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) engine.Pause(isPutAway = true);
                // Also told of a window that is no longer maximised.
                if (event.window.event == SDL_WINDOWEVENT_RESTORED && std::exchange(isPutAway, false))
                    engine.Pause(false);
                if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) device.SetFocus(true);
                if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
                    device.SetFocus(false);
                    input.CancelTouches();
                }
                break;
            case SDL_DROPFILE:
            case SDL_DROPTEXT:
                // So arrives an address that the program is opened with while it runs.
                if (event.drop.file) device.Open(event.drop.file);
                SDL_free(event.drop.file);
                break;
            case SDL_MOUSEMOTION: pushMouse(Kind::PointerMove, event.motion.x, event.motion.y); break;
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                if (event.button.button != SDL_BUTTON_LEFT) break;
                pushMouse(event.type == SDL_MOUSEBUTTONDOWN ? Kind::PointerDown : Kind::PointerUp, event.button.x,
                          event.button.y);
                break;
            case SDL_MOUSEWHEEL: {
                InputEvent scroll{.kind = Kind::Scroll, .pointer = InputEvent::MousePointer};
                scroll.position = input.MousePosition();
                scroll.scroll = {event.wheel.preciseX, event.wheel.preciseY};
                input.Push(std::move(scroll));
                break;
            }
            case SDL_FINGERDOWN:
            case SDL_FINGERMOTION:
            case SDL_FINGERUP:
                push(event.type == SDL_FINGERDOWN ? Kind::PointerDown
                     : event.type == SDL_FINGERUP ? Kind::PointerUp
                                                  : Kind::PointerMove,
                     static_cast<int>(event.tfinger.fingerId & 0xFFFF), event.tfinger.x, event.tfinger.y);
                break;
            case SDL_KEYDOWN:
            case SDL_KEYUP: {
                InputEvent key{.kind = event.type == SDL_KEYDOWN ? Kind::KeyDown : Kind::KeyUp};
                key.key = ToKey(event.key.keysym);
                key.repeated = event.key.repeat != 0;
                key.shift = (event.key.keysym.mod & KMOD_SHIFT) != 0;
                key.control = (event.key.keysym.mod & KMOD_CTRL) != 0;
                isShortcut = key.kind == Kind::KeyDown && key.control && key.key >= Key::A && key.key <= Key::Z;
                input.Push(std::move(key));
                break;
            }
            case SDL_TEXTINPUT: {
                if (std::exchange(isShortcut, false)) break;
                InputEvent text{.kind = Kind::Text};
                text.text = event.text.text;
                input.Push(std::move(text));
                break;
            }
            default: break;
        }
    }
    KeepBeat(engine, device.mayRest);
}

}  // namespace Platform
