#include "stage/Stage.h"

#include "core/bundles/AssetFolder.h"
#include "core/bundles/SceneAssets.h"
#include "core/tasks/BackgroundWork.h"
#include "stage/physics/PhysicsWorld.h"
#include "stage/rendering/ImageFile.h"
#include "stage/rendering/RecordedGraphics.h"
#include "stage/rendering/gl/GlGraphics.h"

using Marrowvale::BackgroundWork;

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
      assets(settings.files ? settings.files : std::make_shared<Marrowvale::AssetFolder>(settings.assets)),
      rendering(CreateGraphics(window.get()), screen, assets.LoadShader("Copy")),
      audio(assets, settings.audible && window) {
    screen.Set(settings.width, settings.height, Screen::UsualDpi);
    if (window) {
        window->Measure(screen);
        device.Follow(window->Handle());
        rendering.displaySamples = window->Samples();
    }
}

void Stage::SetWindowIcon(const std::string& picture) {
    if (window) window->SetIcon(DecodeImage(assets.Read(picture), picture));
}

void Stage::ReadBundles() {
    auto& scenes = Marrowvale::ServiceOf<Marrowvale::SceneAssets>(GetEngine());
    for (const auto& bundle : scenes.OpenBundles()) assets.AddFiles(bundle);
    bundles = scenes.onOpened.Add([this](const auto& bundle) { assets.AddFiles(bundle); });
}

void Stage::OnCreated() {
    Engine& engine = GetEngine();
    engine.singletons[typeid(Stage)] = this;
    Object().Add<PhysicsWorld>();
    ReadBundles();
    if (window) {
        // Load assets in the background, so that loading doesn't delay a frame. Without a window, assets are loaded
        // immediately, because no player would notice a slow frame, and tests can rely on every asset being loaded.
        assets.background.perform = [&engine](std::function<void()> job) {
            if (!BackgroundWork::Instance(engine)) return job();
            static_cast<void>(BackgroundWork::Run(engine, std::move(job)));
        };
        audio.Prepare();
    }
    begin = engine.onBegin.Add([this, &engine] {
        if (window) window->Poll(engine, input, screen, device);
        input.BeginFrame(engine.time.unscaledTime);
        engine.Guard([this] { assets.Update(); });
    });
    render = engine.onRender.Add([this, &engine] {
        audio.Update(engine.time.unscaledDeltaTime);
        const bool isSeen = isDrawing && !(window && window->IsMinimized());
        if (isSeen) engine.Guard([this, &engine] { rendering.RenderFrame(engine.time.time); });
    });
}

}  // namespace Platform
