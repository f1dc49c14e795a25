#pragma once

#include <filesystem>
#include <string>

#include "platform/data/AssetsFolder.h"
#include "platform/loop/Engine.h"
#include "stage/StageAssets.h"
#include "stage/cameras/CameraImpulse.h"
#include "stage/rendering/Rendering.h"
#include "stage/sound/AudioManager.h"
#include "stage/window/Device.h"
#include "stage/window/Input.h"
#include "stage/window/Screen.h"
#include "stage/window/Window.h"

namespace Platform {

struct StageSettings {
    enum class Display {
        Window,  // a window with OpenGL ES; SDL_VIDEODRIVER=offscreen renders without a display
        None     // draws nothing, but records the draw calls: see RecordedGraphics
    };

    Display display = Display::Window;
    std::string title = "Tennis";
    int width = 540;  // in pixels; 0 picks a size that suits the desktop
    int height = 1170;
    Smoothing smoothing = Smoothing::Auto;
    bool audible = true;
    std::filesystem::path assets = AssetsFolder();  // the folder with the assets
    StageAssets::Files files{};                     // used instead of the folder if set, e.g. OpenShippedAssets()
};

// The engine's window, input, graphics and sound. It reads the input at the start of each frame and draws at its end.
class Stage final : public Behaviour {
    // Null without a display. Declared first, so that it is destroyed after everything that draws.
    std::unique_ptr<Window> window;

public:
    // Creates the stage in the persistent scene. Call this before you create anything visible.
    static Stage& Create(Engine& engine, const StageSettings& settings = {});
    // Returns null for a program without a stage, such as a match server.
    static Stage* Of(const Engine& engine);

    explicit Stage(const StageSettings& settings);

    Screen screen;
    Input input;
    Device device;
    StageAssets assets;
    Rendering rendering;
    AudioManager audio;
    bool isDrawing = true;           // false skips drawing, so that frames pass quickly
    std::vector<CameraShot*> shots;  // all running camera shots
    std::vector<CameraImpulse> impulses;

    // The name of the graphics device, as its driver reports it. Empty without a display.
    std::string GraphicsDevice() const { return window ? window->GraphicsDevice() : ""; }
    void SetVerticalSync(bool on) {
        if (window) window->SetVerticalSync(on);
    }

    // Sets the window's icon to a picture from the assets.
    void SetSign(const std::string& picture);

    void OnCreated() override;
    void OnPause(bool paused) override {
        audio.Pause(paused);
        input.CancelTouches();
    }

private:
    // Adds the files of all bundles that the program has opened, and of those that it opens later.
    void ReadBundles();

    Subscription begin, render, bundles;
};

}  // namespace Platform
