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
        Window,  // uses OpenGL ES; SDL_VIDEODRIVER=offscreen renders without a display
        None     // draws nothing, but records all draw calls (see RecordedGraphics)
    };

    Display display = Display::Window;
    std::string title = "Tennis";
    int width = 540;  // in pixels; 0 selects a suitable size for the desktop
    int height = 1170;
    Smoothing smoothing = Smoothing::Auto;
    bool audible = true;
    std::filesystem::path assets = AssetsFolder();  // the folder with the assets
    StageAssets::Files files{};  // if set, assets are read from here instead, e.g. OpenShippedAssets()
};

// Manages an engine's window, input, graphics and sound. It reads the input at the start of each frame and draws at the
// end.
class Stage final : public Behaviour {
    // Null if there is no display. This is the first member, so that the window is destroyed after everything that
    // draws.
    std::unique_ptr<Window> window;

public:
    // Creates the engine's stage, which persists when other scenes are loaded. Call this before you create anything
    // visible.
    static Stage& Create(Engine& engine, const StageSettings& settings = {});
    // Returns the engine's stage, or null if the program has none, such as a match server.
    static Stage* Of(const Engine& engine);

    explicit Stage(const StageSettings& settings);

    Screen screen;
    Input input;
    Device device;
    StageAssets assets;
    Rendering rendering;
    AudioManager audio;
    bool isDrawing = true;           // if false, nothing is drawn, so that frames take less time
    std::vector<CameraShot*> shots;  // all camera shots that are currently enabled
    std::vector<CameraImpulse> impulses;

    // Returns the name of the graphics device, as reported by its driver, or an empty text if there is no display.
    std::string GraphicsDevice() const { return window ? window->GraphicsDevice() : ""; }
    void SetVerticalSync(bool on) {
        if (window) window->SetVerticalSync(on);
    }

    // Uses a picture from the assets as the window's icon.
    void SetWindowIcon(const std::string& picture);

    void OnCreated() override;
    void OnPause(bool paused) override {
        audio.Pause(paused);
        input.CancelTouches();
    }

private:
    // Makes the files of all open bundles available as assets, and does the same for each bundle that is opened later.
    void ReadBundles();

    Subscription begin, render, bundles;
};

}  // namespace Platform
