#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "core/bundles/SceneCollection.h"
#include "core/bundles/SceneLoader.h"

namespace Gameplay {

// Keeps exactly one arena loaded. Asked for another, it unloads the present one first; asked for several, it goes from
// one to the next, and calls everybody as soon as his arena is there, or has failed.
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
    // Hears the scene's name when it cannot be loaded. There is no arena then. Who waits for it is called nevertheless.
    Platform::Event<const std::string&> ArenaFailed;

    // Unloads everything at once and forgets who waits.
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
    std::deque<Change> changes;                                         // the first is under way
    std::unique_ptr<SceneLoader> loader;                                // of the arena that is there, comes or goes
    Arena loaded;                                                       // what the loader is for
    std::shared_ptr<const bool> life = std::make_shared<const bool>();  // of the changes; another one after Dispose
};

}  // namespace Gameplay
