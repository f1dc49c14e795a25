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

// Whether to smooth edges. Auto smooths them only if there is a graphics card, because drawing would take too long
// without one.
enum class Smoothing { Auto, On, Off };

// A window into which the program can draw with OpenGL ES. If SDL_VIDEODRIVER is "offscreen", the window exists only in
// memory and needs no display.
class Window {
public:
    Window(const std::string& title, int width, int height, Smoothing smoothing);
    Window(const Window&) = delete;
    ~Window();

    // Returns the size of a new window for which no size was given. That is 75% of the desktop's width and height, or
    // 90% on the small screens of laptops.
    static std::pair<int, int> SizeOn(int desktopWidth, int desktopHeight);

    // Returns how many frames per second to draw. This is `wanted`, unless motion would look uneven at that rate. In
    // this case, returns a rate slightly above the display's refresh rate, so that vertical sync sets the pace.
    static int FrameRateOn(int displayRate, int wanted);

    // Handles all events since the last call, such as input, a new size of the window, or the player closing it.
    void Poll(Engine& engine, Input& input, Screen& screen, Device& device);
    void Measure(Screen& screen) const;
    bool IsMinimized() const;
    void Swap();
    int Samples() const { return samples; }  // samples per pixel
    SDL_Window* Handle() const { return window; }
    const std::string& GraphicsDevice() const { return graphicsDevice; }
    // Sets whether each frame waits for the next refresh of the display. That is the case by default.
    void SetVerticalSync(bool on);
    void SetIcon(const Image& image);

private:
    void UpdateFrameRate(Engine& engine, bool mayRest);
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
