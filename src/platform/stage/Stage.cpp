#include "platform/stage/Stage.h"

#include "platform/stage/physics/PhysicsWorld.h"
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

Stage& Stage::Create(Engine& engine, const StageSettings& settings) {
    return engine.scenes.Persistent().Create("Stage").Add<Stage>(settings);
}

Stage* Stage::Of(const Engine& engine) {
    const auto known = engine.singletons.find(typeid(Stage));
    return known == engine.singletons.end() ? nullptr : static_cast<Stage*>(known->second.Get());
}

Stage::Stage(const StageSettings& settings)
    : window(OpenWindow(settings)),
      assets(settings.assets),
      rendering(CreateGraphics(window.get()), screen, assets.LoadShader("Copy")),
      audio(settings.assets / "sounds", settings.audible && window) {
    if (window) {
        window->Measure(screen);
        rendering.displaySamples = window->Samples();
    } else {
        screen.Set(settings.width, settings.height, Screen::UsualDpi);
    }
}

void Stage::OnCreated() {
    Engine& engine = GetEngine();
    engine.singletons[typeid(Stage)] = this;
    Object().Add<PhysicsWorld>();
    begin = engine.onBegin.Add([this, &engine] {
        if (window) window->Poll(engine, input, screen);
        input.BeginFrame(engine.time.unscaledTime);
    });
    render = engine.onRender.Add([this, &engine] {
        audio.Update(engine.time.unscaledDeltaTime);
        if (isDrawing) engine.Guard([this, &engine] { rendering.RenderFrame(engine.time.time); });
    });
}

}  // namespace Platform
