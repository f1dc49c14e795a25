#include "core/bundles/SceneLoader.h"

#include "core/bundles/SceneAssets.h"
#include "core/logging/Logger.h"

using Marrowvale::BackgroundWork;
using Marrowvale::SceneAssets;

namespace Gameplay {

SceneLoader::SceneLoader(Platform::Engine& engine, std::string name)
    : engine(engine), sceneName(std::move(name)), routines(engine, "SceneLoader " + sceneName) {}

SceneLoader::~SceneLoader() {
    routines.Destroy();
    if (load && !engine.IsQuitting()) Marrowvale::ServiceOf<SceneAssets>(engine).Unload(sceneName);
}

void SceneLoader::Wait(std::optional<Phase>& phase, Completion completion) {
    if (!completion) return;
    if (!phase || phase->isDone) {
        completion();
    } else {
        phase->waiting.push_back(std::move(completion));
    }
}

void SceneLoader::Finish(std::optional<Phase>& phase) {
    phase->isDone = true;
    for (const Completion& completion : std::exchange(phase->waiting, {})) completion();
}

void SceneLoader::Load(Completion completion, std::optional<Marrowvale::LoadingPriority> priority, LoadSceneMode mode) {
    if (!load) {
        load = Phase{};
        routines.StartCoroutine(RunLoad(priority, mode));
    }
    Wait(load, std::move(completion));
}

void SceneLoader::Unload(Completion completion) {
    if (!unload) {
        unload = Phase{};
        Wait(load, [this] { routines.StartCoroutine(RunUnload()); });
    }
    Wait(unload, std::move(completion));
}

Platform::Task<> SceneLoader::RunLoad(std::optional<Marrowvale::LoadingPriority> priority, LoadSceneMode mode) {
    BackgroundWork& work = *BackgroundWork::Instance(engine);
    const auto before = work.Priority();
    if (priority) work.SetPriority(*priority);
    try {
        co_await Marrowvale::ServiceOf<SceneAssets>(engine).LoadAdditive(sceneName);
        if (mode == LoadSceneMode::Single) UnloadOthers();
    } catch (const std::exception& error) {
        Logger::LogError(error, "The scene {Scene} cannot be loaded", sceneName);
        hasFailed = true;
    }
    if (priority) work.SetPriority(before);
    Finish(load);
}

void SceneLoader::UnloadOthers() {
    Platform::Scene* own = engine.scenes.Find(sceneName);
    for (const auto& scene : engine.scenes.Loaded()) {
        if (scene.get() != own) engine.scenes.Unload(*scene);
    }
    engine.scenes.SetActive(*own);
}

Platform::Task<> SceneLoader::RunUnload() {
    Marrowvale::ServiceOf<SceneAssets>(engine).Unload(sceneName);
    co_await engine.NextFrame();
    Finish(unload);
}

}  // namespace Gameplay
