#pragma once

#include <filesystem>
#include <string>

#include "platform/loop/Engine.h"
#include "platform/stage/StageAssets.h"
#include "platform/stage/rendering/Rendering.h"
#include "platform/stage/window/Input.h"
#include "platform/stage/window/Screen.h"
#include "platform/stage/window/Window.h"

namespace Platform {

struct StageSettings {
    enum class Display {
        Window,  // a window with OpenGL ES; SDL_VIDEODRIVER=offscreen gives pictures without a display
        None     // draws nothing and writes down what it was asked to draw: see RecordedGraphics
    };

    Display display = Display::Window;
    std::string title = "Tennis";
    int width = 540;
    int height = 1170;
    Smoothing smoothing = Smoothing::Auto;
    std::filesystem::path assets = "assets";
};

// What a player sees and does. It belongs to one engine, whose frames it fills with input and shows. Behaviours
// find it as a service of their engine.
class Stage {
    std::unique_ptr<Window> window;  // none without a display; goes after everything that draws

public:
    Stage(Engine& engine, const StageSettings& settings);
    Stage(const Stage&) = delete;
    ~Stage();

    Screen screen;
    Input input;
    StageAssets assets;
    Rendering rendering;

private:
    Engine& engine;
    Subscription begin, render;
};

}  // namespace Platform
