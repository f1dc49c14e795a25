#pragma once

#include <string>
#include <utility>

struct SDL_Window;

namespace Platform {

class Device;
class Engine;
class Input;
class Screen;
struct Image;

// Whether edges are smoothed. Auto turns smoothing on, unless the processor has to draw everything without a graphics
// card.
enum class Smoothing { Auto, On, Off };

// A window with an OpenGL ES context. Without a display, the window can also be offscreen.
class Window {
public:
    Window(const std::string& title, int width, int height, Smoothing smoothing);
    Window(const Window&) = delete;
    ~Window();

    // Returns the size of a new window if no size is given: 75% of the desktop's width and height, but at least 90% of
    // a laptop's screen.
    static std::pair<int, int> SizeOn(int desktopWidth, int desktopHeight);

    // Returns how many frames per second to draw. This is the wanted rate, unless frames would then stay visible for
    // different times. In that case, every refresh of the display gets its own frame.
    static int FrameRateOn(int displayRate, int wanted);

    // Handles everything that has happened since the last call: input, a new window size, or the end of the program.
    void Poll(Engine& engine, Input& input, Screen& screen, Device& device);
    void Measure(Screen& screen) const;
    bool IsMinimized() const;
    void Swap();
    int Samples() const { return samples; }  // per pixel
    SDL_Window* Handle() const { return window; }
    const std::string& GraphicsDevice() const { return graphicsDevice; }
    // Sets whether frames wait for the display. They do by default.
    void SetVerticalSync(bool on);
    void SetSign(const Image& image);

private:
    void KeepBeat(Engine& engine);
    void Open(const std::string& title, int width, int height, bool smooth);
    void Close();

    SDL_Window* window = nullptr;
    void* context = nullptr;
    bool verticalSync = false;
    bool isPutAway = false;
    int samples = 1;
    int wantedFrameRate = 0, frameRate = 0;
    std::string graphicsDevice;
};

}  // namespace Platform
