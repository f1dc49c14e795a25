#include "core/bundles/ScenePool.h"

namespace Gameplay {

bool ScenePool::Load(Arena arena, Completion completion, std::optional<Marrowvale::LoadingPriority> priority) {
    if (IsArenaAssetsAlreadyLoaded(arena)) {
        if (!changes.empty()) {
            changes.back().waiting.push_back(std::move(completion));
        } else if (completion) {
            completion();
        }
        return false;
    }
    current = arena;
    changes.push_back({std::move(arena), priority, {std::move(completion)}});
    if (changes.size() == 1) Continue();
    return true;
}

// Performs the next step of the first request: unloads the previous arena, or loads the requested one.
void ScenePool::Continue() {
    const Change& change = changes.front();
    if (loader && loaded != change.arena) {
        loader->Unload([this] {
            loader.reset();
            Continue();
        });
    } else if (!loader) {
        loaded = change.arena;
        loader = std::make_unique<SceneLoader>(engine, loaded->AssetSceneName);
        loader->Load([this] { Finish(); }, change.priority);
    } else {
        Finish();
    }
}

void ScenePool::Finish() {
    // Expires if a callback below calls Dispose, because Dispose replaces `life`.
    const std::weak_ptr<const bool> alive = life;
    const Change done = std::move(changes.front());
    const bool isLast = changes.size() == 1;
    if (loader->HasFailed()) {
        loader.reset();
        if (isLast) current = nullptr;
        ArenaFailed(done.arena->AssetSceneName);
    }
    if (alive.expired()) return;
    changes.pop_front();
    const bool goesOn = !changes.empty();
    for (const Completion& completion : done.waiting) {
        if (completion) completion();
        if (alive.expired()) return;
    }
    if (goesOn) Continue();
}

void ScenePool::Dispose() {
    life = std::make_shared<const bool>();
    current = loaded = nullptr;
    changes.clear();
    loader.reset();
}

}  // namespace Gameplay
