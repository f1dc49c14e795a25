#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "core/bundles/SceneCollection.h"
#include "core/bundles/SceneLoader.h"

namespace Gameplay {

// Keeps exactly one arena loaded. Asked for another, it unloads the present one first. Asked for a third meanwhile, it
// goes on to that one, and who waited for the second is never called.
class ScenePool {
public:
    using Completion = std::function<void()>;
    using Arena = std::shared_ptr<const SceneCollection>;

    explicit ScenePool(Platform::Engine& engine) : engine(engine) {}

    // False when the arena is the current one already; the completion then waits for it, if it is still loading. The
    // arena's bundle must be loaded.
    bool Load(Arena arena, Completion completion = {}, std::optional<Marrowvale::LoadingPriority> priority = {});
    bool IsArenaAssetsAlreadyLoaded(const Arena& arena) const { return arena && arena == current; }
    // As soon as it is asked for.
    const Arena& ArenaAsset() const { return current; }
    // Hears the scene's name when it cannot be loaded. There is no arena then.
    Platform::Event<const std::string&> ArenaFailed;

    // Unloads everything at once and forgets who waits.
    void Dispose();

private:
    void Continue();

    Platform::Engine& engine;
    Arena current;
    std::optional<Marrowvale::LoadingPriority> priority;
    std::vector<Completion> waiting;
    std::unique_ptr<SceneLoader> loader;  // of the arena that is there, comes or goes
    Arena loaded;                         // what the loader is for
    bool isBusy = false;
};

}  // namespace Gameplay
