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

    // Name is only needed for a bundle. OnCompleted receives the loaded bundle, or null if the bundle can't be opened.
    // When a scene is loaded, OnCompleted always receives null.
    std::string Name = {};
    std::function<void(std::shared_ptr<AssetBundle>)> OnCompleted = {};
};

// Loads groups of bundles or scenes, and reports the progress of each group. A group is identified by its task name.
// While a group with high priority is loading, more background jobs run in parallel.
class AsyncLoader {
public:
    explicit AsyncLoader(Platform::Engine& engine) : engine(engine), routines(engine, "AsyncLoader") {}
    AsyncLoader(const AsyncLoader&) = delete;
    ~AsyncLoader() { routines.Destroy(); }

    // Starts loading a group. The action runs when all bundles are done, even if some have failed. Until then, the task
    // name can't be used for another group.
    LoadProgressPointer LoadAssetBundlesAsync(LoadingPriority priority, const std::string& task,
                                              std::function<void()> action, std::vector<AsyncOperationData> operations);
    LoadProgressPointer LoadSceneAsync(LoadingPriority priority, const std::string& task, AsyncOperationData operation);

    // Returns the average progress of the group's unfinished bundles or scenes, or 1 if there is no such group.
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
