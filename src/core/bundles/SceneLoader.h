#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/tasks/BackgroundWork.h"
#include "platform/loop/CoroutineUtil.h"

namespace Gameplay {

// Whether a scene comes beside the others or in their place.
enum class LoadSceneMode { Single, Additive };

// Loads one scene, once, and unloads it again. Who waits for either is called when it is done, at once
// when it is done already, and may end the loader.
class SceneLoader {
public:
    using Completion = std::function<void()>;

    SceneLoader(Platform::Engine& engine, std::string sceneName);
    SceneLoader(const SceneLoader&) = delete;
    // Unloads the scene, whatever is under way, and forgets who waits.
    ~SceneLoader();

    const std::string& SceneName() const { return sceneName; }
    // With a priority, loading takes that much of the machine meanwhile.
    void Load(Completion completion = {}, std::optional<Marrowvale::LoadingPriority> priority = {},
              LoadSceneMode mode = LoadSceneMode::Additive);
    // Begins once the load is done.
    void Unload(Completion completion = {});
    // There was no such scene, or it is damaged; the log tells. The load counts as done.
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
    std::optional<Phase> load, unload;  // none before they are asked for
    bool hasFailed = false;
};

}  // namespace Gameplay
