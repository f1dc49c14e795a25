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

// Loads a single scene once, and unloads it once. Completions run when loading or unloading is done, or at once if it
// is already done. They may destroy the loader.
class SceneLoader {
public:
    using Completion = std::function<void()>;

    SceneLoader(Platform::Engine& engine, std::string sceneName);
    SceneLoader(const SceneLoader&) = delete;
    // Unloads the scene, even while it is loading, and drops the waiting completions.
    ~SceneLoader();

    const std::string& SceneName() const { return sceneName; }
    // The priority, if any, applies to all background work until the scene is loaded.
    void Load(Completion completion = {}, std::optional<Marrowvale::LoadingPriority> priority = {},
              LoadSceneMode mode = LoadSceneMode::Additive);
    // Unloads the scene as soon as it has finished loading.
    void Unload(Completion completion = {});
    // Returns true if the scene is missing or damaged, which is logged. The completions of Load run nevertheless.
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
    std::optional<Phase> load, unload;  // empty until requested
    bool hasFailed = false;
};

}  // namespace Gameplay
