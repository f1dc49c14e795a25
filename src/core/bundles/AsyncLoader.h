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

// One file or scene to load.
struct AsyncOperationData {
    std::string Uri;  // the bundle's file, or the scene's name
    int Priority = 0;

    // Of a bundle: its name and who takes it. Nothing comes, after a line in the log, when it cannot be opened.
    std::string Name = {};
    std::function<void(std::shared_ptr<AssetBundle>)> OnCompleted = {};
};

// Loads groups of bundles and scenes under a task's name, and tells how far each group is. While one of a high priority
// runs, loading takes more of the machine.
class AsyncLoader {
public:
    explicit AsyncLoader(Platform::Engine& engine) : engine(engine), routines(engine, "AsyncLoader") {}
    AsyncLoader(const AsyncLoader&) = delete;
    ~AsyncLoader() { routines.Destroy(); }

    // The action runs once all are done, whether they could be loaded or not. A name is free again only then.
    LoadProgressPointer LoadAssetBundlesAsync(LoadingPriority priority, const std::string& task,
                                              std::function<void()> action, std::vector<AsyncOperationData> operations);
    LoadProgressPointer LoadSceneAsync(LoadingPriority priority, const std::string& task, AsyncOperationData operation);

    // The mean of what is not yet done in a group; 1 when there is none of that name.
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
