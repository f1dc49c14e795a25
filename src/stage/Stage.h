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
        Window,  // a window with OpenGL ES; SDL_VIDEODRIVER=offscreen gives pictures without a display
        None     // draws nothing and writes down what it was asked to draw: see RecordedGraphics
    };

    Display display = Display::Window;
    std::string title = "Tennis";
    int width = 540;  // in pixels; 0 for what suits the desktop
    int height = 1170;
    Smoothing smoothing = Smoothing::Auto;
    bool audible = true;
    std::filesystem::path assets = AssetsFolder();  // a folder
    StageAssets::Files files{};                     // in its place, such as what OpenShippedAssets gives
};

// What a player sees, hears and does: the one service of an engine whose frames it fills with input and shows.
class Stage final : public Behaviour {
    std::unique_ptr<Window> window;  // none without a display; goes after everything that draws

public:
    // In the persistent scene, before all that is to be seen.
    static Stage& Create(Engine& engine, const StageSettings& settings = {});
    // None for a program without a stage, such as a match server.
    static Stage* Of(const Engine& engine);

    explicit Stage(const StageSettings& settings);

    Screen screen;
    Input input;
    Device device;
    StageAssets assets;
    Rendering rendering;
    AudioManager audio;
    bool isDrawing = true;           // off: frames pass unseen and quickly, until somebody wants a picture
    std::vector<CameraShot*> shots;  // that run
    std::vector<CameraImpulse> impulses;

    // What draws the pictures, in its maker's words. Empty without a display.
    std::string GraphicsDevice() const { return window ? window->GraphicsDevice() : ""; }
    void SetVerticalSync(bool on) {
        if (window) window->SetVerticalSync(on);
    }

    // A picture by which the desktop shows the window among others.
    void SetSign(const std::string& picture);

    void OnCreated() override;
    void OnPause(bool paused) override {
        audio.Pause(paused);
        input.CancelTouches();
    }

private:
    // What the program loads in bundles can be shown from then on.
    void ReadBundles();

    Subscription begin, render, bundles;
};

}  // namespace Platform
