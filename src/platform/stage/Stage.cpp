#include "platform/stage/Stage.h"

#include "platform/stage/rendering/RecordedGraphics.h"
#include "platform/stage/rendering/gl/GlGraphics.h"

namespace Platform {

namespace {

std::unique_ptr<Window> OpenWindow(const StageSettings& settings) {
    if (settings.display == StageSettings::Display::None) return nullptr;
    return std::make_unique<Window>(settings.title, settings.width, settings.height, settings.smoothing);
}

std::unique_ptr<IGraphics> CreateGraphics(Window* window) {
    if (!window) return std::make_unique<RecordedGraphics>();
    return std::make_unique<GlGraphics>(*window);
}

}  // namespace

Stage::Stage(Engine& engine, const StageSettings& settings)
    : window(OpenWindow(settings)),
      assets(settings.assets),
      rendering(CreateGraphics(window.get()), screen, assets.LoadShader("Copy")),
      engine(engine) {
    if (window) {
        window->Measure(screen);
    } else {
        screen.Set(settings.width, settings.height, Screen::UsualDpi);
    }
    engine.SetService(this);
    begin = engine.onBegin.Add([this] {
        if (window) window->Poll(this->engine, input, screen);
        input.BeginFrame(this->engine.time.unscaledTime);
    });
    render = engine.onRender.Add([this] {
        this->engine.Guard([this] { rendering.RenderFrame(this->engine.time.time); });
    });
}

Stage::~Stage() { engine.SetService<Stage>(nullptr); }

}  // namespace Platform
