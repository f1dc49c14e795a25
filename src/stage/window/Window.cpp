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
#include "stage/window/TooOldGraphics.h"

namespace Platform {

namespace {

[[noreturn]] void Fail(const char* what) { throw std::runtime_error(std::string(what) + ": " + SDL_GetError()); }

// Throws TooOldGraphics if OpenGL ES 2 is available. Otherwise, the reason is something else, such as a missing driver.
[[noreturn]] void FailWithoutOpenGles3() {
    const std::string reason = std::string("OpenGL ES 3 is not available: ") + SDL_GetError();
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_Window* const other = SDL_CreateWindow("", 0, 0, 1, 1, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
    if (other && SDL_GL_CreateContext(other)) throw TooOldGraphics(reason);
    throw std::runtime_error(reason);
}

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

// Returns the key that was pressed. Shortcuts must also work on keyboards for other scripts, such as Greek or Arabic.
// So, if the key has a letter of such a script, returns the Latin letter that is usually on this key.
Key ToKey(const SDL_Keysym& pressed) {
    constexpr SDL_Keycode Greek = 0x370;  // Unicode's first script after Latin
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
    if (wanted < Usual || displayRate <= wanted + 1) return wanted;  // rates below 60 were chosen on purpose
    // Draw one frame for each refresh of the display, because motion looks uneven at other frame rates. On the fastest
    // displays, keep the wanted rate: players don't notice the difference there, and drawing that many frames would
    // take too long.
    constexpr int Fastest = 180;
    const int beyond = displayRate % wanted;
    const bool isEven = beyond <= 1 || beyond == wanted - 1;  // also true for 239 Hz, which some displays report
    if (displayRate > Fastest && isEven) return wanted;
    constexpr int Margin = 20;  // adds 5 % to the display's rate, so that only vertical sync sets the pace
    return displayRate + displayRate / Margin;
}

Window::Window(const std::string& title, int width, int height, Smoothing smoothing) {
    // Don't let SDL create touches from mouse events and vice versa, because everything would arrive twice.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    // Let a click that brings the window to the front also press what is under the mouse pointer.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    // Let the desktop's input method show characters that aren't finished yet. The game only receives the finished
    // text.
    SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");
    // Set the program's name, which the desktop shows in its volume control, for example.
    SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());
    SDL_setenv("SDL_VIDEO_X11_WMCLASS", title.c_str(), 0);  // also has an effect on Wayland
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("no display");
    // Without a display, SDL would draw into memory instead. Report an error, because the player would see nothing.
    if (!SDL_getenv("SDL_VIDEODRIVER") && SDL_GetCurrentVideoDriver() == std::string_view("offscreen"))
        throw std::runtime_error("no display found; --text plays without one");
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
    if (!window && smooth) return Open(title, width, height, false);  // some graphics cards can't smooth edges
    context = window ? SDL_GL_CreateContext(window) : nullptr;
    if (!context) FailWithoutOpenGles3();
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
    if (width <= 0 || height <= 0) return;  // the size can be 0 for a moment, for example after minimising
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
    verticalSync = SDL_GL_GetSwapInterval() != 0;  // some drivers ignore the setting
}

void Window::UpdateFrameRate(Engine& engine, bool mayRest) {
    constexpr int RestingRate = 10;
    if (engine.frameRate != frameRate) wantedFrameRate = engine.frameRate;  // the program has changed the rate
    if (isPutAway && mayRest) {
        engine.frameRate = frameRate = std::min(wantedFrameRate, RestingRate);
        return;
    }
    SDL_DisplayMode display{};
    SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &display);
    engine.frameRate = frameRate = FrameRateOn(verticalSync ? display.refresh_rate : 0, wantedFrameRate);
}

void Window::SetIcon(const Image& image) {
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
    // If a process has several windows, they draw in turns, so activate the OpenGL context of this window.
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
    bool isShortcut = false;  // after a shortcut such as Ctrl+C, some keyboards also send the letter as text
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
            case SDL_QUIT: engine.Quit(); break;
            case SDL_WINDOWEVENT:
                if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) Measure(screen);
                if (event.window.event == SDL_WINDOWEVENT_DISPLAY_CHANGED) Measure(screen);  // might have another dpi
                if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) engine.Pause(isPutAway = true);
                // Check whether the window was minimised, because SDL also sends this event when a maximised window
                // returns to its normal size.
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
                // If the player opens a link while the program is running, it arrives like a dropped file or text.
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
    UpdateFrameRate(engine, device.mayRest);
}

}  // namespace Platform
