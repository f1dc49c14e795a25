#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "core/bundles/SceneCollection.h"
#include "core/bundles/SceneLoader.h"

namespace Gameplay {

// Keeps at most one arena loaded: the old arena is unloaded before the next one is loaded. Requests are handled in
// order, and each completion runs as soon as its arena is loaded or has failed to load.
class ScenePool {
public:
    using Completion = std::function<void()>;
    using Arena = std::shared_ptr<const SceneCollection>;

    explicit ScenePool(Platform::Engine& engine) : engine(engine) {}

    // Requests an arena, whose bundle must already be loaded. The completion runs as soon as the arena is loaded, or at
    // once if it already is. Returns false if the previous request was for the same arena.
    bool Load(Arena arena, Completion completion = {}, std::optional<Marrowvale::LoadingPriority> priority = {});
    bool IsArenaAssetsAlreadyLoaded(const Arena& arena) const { return arena && arena == current; }
    // Returns the arena that was requested last, even while it is still loading. Returns null if it couldn't be loaded.
    const Arena& ArenaAsset() const { return current; }
    // Raised if an arena can't be loaded. The argument is the name of its scene. The completions that wait for this
    // arena are still called.
    Platform::Event<const std::string&> ArenaFailed;

    // Unloads the arena at once, and drops all requests without calling their completions.
    void Dispose();

private:
    struct Change {
        Arena arena;
        std::optional<Marrowvale::LoadingPriority> priority;
        std::vector<Completion> waiting;
    };
    void Continue();
    void Finish();

    Platform::Engine& engine;
    Arena current;
    std::deque<Change> changes;           // the first request is in progress
    std::unique_ptr<SceneLoader> loader;  // for the arena in `loaded`
    Arena loaded;                         // the arena that is loaded, or is being loaded or unloaded
    std::shared_ptr<const bool> life = std::make_shared<const bool>();  // lets Finish detect a call of Dispose
};

}  // namespace Gameplay
