#include "core/bundles/AsyncLoader.h"

#include <stdexcept>

#include "core/bundles/SceneAssets.h"
#include "core/logging/Logger.h"
#include "platform/data/DataError.h"

namespace Marrowvale::UI {

class AsyncLoader::AsyncLoadProgress : public ILoadProgress {
public:
    AsyncLoadProgress(std::string task, const AsyncLoader& loader) : task(std::move(task)), loader(loader) {}
    std::string LoadName() const override { return task; }
    float LoadProgress() const override { return loader.AsyncGroupLoadProgress(task); }

private:
    std::string task;
    const AsyncLoader& loader;
};

LoadProgressPointer AsyncLoader::LoadAssetBundlesAsync(LoadingPriority priority, const std::string& task,
                                                       std::function<void()> action,
                                                       std::vector<AsyncOperationData> operations) {
    BackgroundWork& work = *BackgroundWork::Instance(engine);
    if (work.Priority() < priority) work.SetPriority(priority);
    return Begin(task, std::move(action), std::move(operations), false);
}

LoadProgressPointer AsyncLoader::LoadSceneAsync(LoadingPriority priority, const std::string& task,
                                                AsyncOperationData operation) {
    BackgroundWork::Instance(engine)->SetPriority(priority);
    return Begin(task, {}, {std::move(operation)}, true);
}

LoadProgressPointer AsyncLoader::Begin(const std::string& task, std::function<void()> action,
                                       std::vector<AsyncOperationData> operations, bool areScenes) {
    const auto [entry, isNew] = loadingGroups.try_emplace(task);
    if (!isNew) throw std::logic_error("the task " + task + " is loading already");
    entry->second.action = std::move(action);
    std::vector<Progress> all;
    for (size_t i = 0; i < operations.size(); ++i) all.push_back(std::make_shared<std::atomic<float>>(0.0f));
    entry->second.running = all;
    for (size_t i = 0; i < operations.size(); ++i) {
        routines.StartCoroutine(areScenes ? LoadScene(task, std::move(operations[i]), all[i])
                                          : LoadBundle(task, std::move(operations[i]), all[i]));
    }
    if (operations.empty()) Finish(task, nullptr);
    return std::make_shared<AsyncLoadProgress>(task, *this);
}

Platform::Task<> AsyncLoader::LoadBundle(std::string task, AsyncOperationData operation, Progress progress) {
    std::shared_ptr<AssetBundle> bundle;
    try {
        auto opening = BackgroundWork::Run(
            engine,
            [path = operation.Uri, name = operation.Name, progress] {
                auto opened = AssetBundle::Open(path, name);
                // Read and verify the whole bundle now. Otherwise, a later frame might have to wait for the disk, or
                // find a damaged file.
                opened->Check(*progress);
                return opened;
            },
            operation.Priority);
        bundle = co_await opening;
        ServiceOf<SceneAssets>(engine).AddBundle(bundle);
    } catch (const std::exception& error) {
        Logger::LogError(error, "The bundle {Bundle} cannot be loaded", operation.Name);
    }
    if (operation.OnCompleted) operation.OnCompleted(std::move(bundle));
    Finish(task, progress);
}

Platform::Task<> AsyncLoader::LoadScene(std::string task, AsyncOperationData operation, Progress progress) {
    try {
        const auto report = [progress](float loaded) { *progress = loaded; };
        co_await ServiceOf<SceneAssets>(engine).LoadAdditive(operation.Uri, report);
    } catch (const std::exception& error) {
        Logger::LogError(error, "The scene {Scene} cannot be loaded", operation.Uri);
    }
    if (operation.OnCompleted) operation.OnCompleted(nullptr);
    Finish(task, progress);
}

void AsyncLoader::Finish(const std::string& task, const Progress& progress) {
    const auto group = loadingGroups.find(task);
    std::erase(group->second.running, progress);
    if (!group->second.running.empty()) return;
    const auto action = std::move(group->second.action);
    loadingGroups.erase(group);
    if (loadingGroups.empty()) BackgroundWork::Instance(engine)->SetPriority(LoadingPriority::Normal);
    if (action) action();
}

float AsyncLoader::AsyncGroupLoadProgress(const std::string& task) const {
    const auto group = loadingGroups.find(task);
    if (group == loadingGroups.end()) return 1.0f;
    float sum = 0.0f;
    for (const Progress& progress : group->second.running) sum += *progress;
    return sum / static_cast<float>(group->second.running.size());
}

}  // namespace Marrowvale::UI
