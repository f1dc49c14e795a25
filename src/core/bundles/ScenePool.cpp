#include "core/bundles/ScenePool.h"

namespace Gameplay {

bool ScenePool::Load(Arena arena, Completion completion, std::optional<Marrowvale::LoadingPriority> newPriority) {
    if (IsArenaAssetsAlreadyLoaded(arena)) {
        if (isBusy) {
            waiting.push_back(std::move(completion));
        } else if (completion) {
            completion();
        }
        return false;
    }
    current = std::move(arena);
    priority = newPriority;
    waiting.clear();
    waiting.push_back(std::move(completion));
    if (!isBusy) Continue();
    return true;
}

// Takes the next step towards the current arena; every step ends here again.
void ScenePool::Continue() {
    isBusy = true;
    if (loader && loaded != current) {
        loader->Unload([this] {
            loader.reset();
            Continue();
        });
    } else if (!loader) {
        loaded = current;
        loader = std::make_unique<SceneLoader>(engine, current->AssetSceneName);
        loader->Load([this] { Continue(); }, priority);
    } else {
        isBusy = false;
        const bool hasFailed = loader->HasFailed();
        const auto completions = std::exchange(waiting, {});
        if (hasFailed) {
            const std::string name = current->AssetSceneName;
            current = nullptr;
            loader.reset();
            ArenaFailed(name);
            return;
        }
        for (const Completion& completion : completions) {
            if (completion) completion();
        }
    }
}

void ScenePool::Dispose() {
    current = loaded = nullptr;
    waiting.clear();
    loader.reset();
    isBusy = false;
}

}  // namespace Gameplay
