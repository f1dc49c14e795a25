#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/bundles/AssetBundle.h"
#include "core/bundles/LoadProgress.h"
#include "core/tasks/BackgroundWork.h"
#include "platform/loop/CoroutineUtil.h"

namespace Marrowvale::UI {

// A bundle or a scene to load.
struct AsyncOperationData {
    std::string Uri;  // the bundle's file, or the scene's name
    int Priority = 0;

    // The name of a bundle; unused for scenes. OnCompleted receives the bundle, or null if it can't be opened, which is
    // logged. For a scene, it always gets null.
    std::string Name = {};
    std::function<void(std::shared_ptr<AssetBundle>)> OnCompleted = {};
};

// Loads groups of bundles or scenes, each under a task name, and reports the progress of each group. While a group with
// a high priority is loading, more background work may run at a time.
class AsyncLoader {
public:
    explicit AsyncLoader(Platform::Engine& engine) : engine(engine), routines(engine, "AsyncLoader") {}
    AsyncLoader(const AsyncLoader&) = delete;
    ~AsyncLoader() { routines.Destroy(); }

    // The action runs once all bundles are done, even if some have failed. The task name can't be used again until
    // then.
    LoadProgressPointer LoadAssetBundlesAsync(LoadingPriority priority, const std::string& task,
                                              std::function<void()> action, std::vector<AsyncOperationData> operations);
    LoadProgressPointer LoadSceneAsync(LoadingPriority priority, const std::string& task, AsyncOperationData operation);

    // Returns the average progress of the group's unfinished operations, or 1 if no group has this task name.
    float AsyncGroupLoadProgress(const std::string& task) const;

private:
    using Progress = std::shared_ptr<std::atomic<float>>;
    struct Group {
        std::vector<Progress> running;
        std::function<void()> action;
    };
    class AsyncLoadProgress;

    LoadProgressPointer Begin(const std::string& task, std::function<void()> action,
                              std::vector<AsyncOperationData> operations, bool areScenes);
    Platform::Task<> LoadBundle(std::string task, AsyncOperationData operation, Progress progress);
    Platform::Task<> LoadScene(std::string task, AsyncOperationData operation, Progress progress);
    void Finish(const std::string& task, const Progress& progress);

    Platform::Engine& engine;
    Platform::CoroutineUtil routines;
    std::map<std::string, Group> loadingGroups;
};

}  // namespace Marrowvale::UI
