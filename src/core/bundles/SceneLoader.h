#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/tasks/BackgroundWork.h"
#include "platform/loop/CoroutineUtil.h"

namespace Gameplay {

// Whether a scene replaces the loaded scenes or is added to them.
enum class LoadSceneMode { Single, Additive };

// Loads one scene, and later unloads it. Completions run when loading or unloading is done, or at once if it's already
// done. A completion can safely destroy the loader.
class SceneLoader {
public:
    using Completion = std::function<void()>;

    SceneLoader(Platform::Engine& engine, std::string sceneName);
    SceneLoader(const SceneLoader&) = delete;
    // Unloads the scene, even if it is still loading. Waiting completions are dropped without being called.
    ~SceneLoader();

    const std::string& SceneName() const { return sceneName; }
    // Loads the scene. If a priority is given, it limits how many background jobs can run in parallel until loading is
    // done.
    void Load(Completion completion = {}, std::optional<Marrowvale::LoadingPriority> priority = {},
              LoadSceneMode mode = LoadSceneMode::Additive);
    // Unloads the scene as soon as it has finished loading.
    void Unload(Completion completion = {});
    // Returns true if the scene couldn't be loaded because it is missing or damaged. Load's completions are called even
    // in this case.
    bool HasFailed() const { return hasFailed; }

private:
    struct Phase {
        bool isDone = false;
        std::vector<Completion> waiting;
    };
    void UnloadOthers();
    static void Wait(std::optional<Phase>& phase, Completion completion);
    void Finish(std::optional<Phase>& phase);
    Platform::Task<> RunLoad(std::optional<Marrowvale::LoadingPriority> priority, LoadSceneMode mode);
    Platform::Task<> RunUnload();

    Platform::Engine& engine;
    std::string sceneName;
    Platform::CoroutineUtil routines;
    std::optional<Phase> load, unload;  // empty until Load or Unload is called
    bool hasFailed = false;
};

}  // namespace Gameplay
