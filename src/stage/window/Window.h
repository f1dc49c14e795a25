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

// Auto: on, unless the processor has to draw the pictures itself.
enum class Smoothing { Auto, On, Off };

// A window of the desktop, or an unseen one, with its OpenGL ES context.
class Window {
public:
    Window(const std::string& title, int width, int height, Smoothing smoothing);
    Window(const Window&) = delete;
    ~Window();

    // How large it opens when nobody asks for a size: the same share of every desktop, however fine its dots are, but
    // no smaller than on a laptop, of which it takes nearly all.
    static std::pair<int, int> SizeOn(int desktopWidth, int desktopHeight);

    // How many pictures a second are made: as many as wanted, or as the display shows where they would not all stand
    // for the same time.
    static int FrameRateOn(int displayRate, int wanted);

    // Hands on what happened since the last call: input, a new size, the end of the program.
    void Poll(Engine& engine, Input& input, Screen& screen, Device& device);
    void Measure(Screen& screen) const;
    bool IsMinimized() const;
    void Swap();
    int Samples() const { return samples; }  // a pixel
    SDL_Window* Handle() const { return window; }
    const std::string& GraphicsDevice() const { return graphicsDevice; }
    // Whether pictures wait for the display, which is so from the start.
    void SetVerticalSync(bool on);
    void SetSign(const Image& image);

private:
    void KeepBeat(Engine& engine, bool mayRest);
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
