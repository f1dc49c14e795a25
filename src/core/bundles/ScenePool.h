#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "core/bundles/SceneCollection.h"
#include "core/bundles/SceneLoader.h"

namespace Gameplay {

// Keeps exactly one arena loaded, and unloads it before it loads another one. Requests are handled in order, and each
// caller is notified as soon as their arena is loaded or has failed.
class ScenePool {
public:
    using Completion = std::function<void()>;
    using Arena = std::shared_ptr<const SceneCollection>;

    explicit ScenePool(Platform::Engine& engine) : engine(engine) {}

    // Returns false if this arena was also the last one requested. The completion then runs as soon as the arena is
    // loaded, or at once if it already is. The arena's bundle must be loaded.
    bool Load(Arena arena, Completion completion = {}, std::optional<Marrowvale::LoadingPriority> priority = {});
    bool IsArenaAssetsAlreadyLoaded(const Arena& arena) const { return arena && arena == current; }
    // Returns the arena that was requested last, even while it is still loading.
    const Arena& ArenaAsset() const { return current; }
    // Reports the name of a scene that can't be loaded. The waiting completions run nevertheless. ArenaAsset() is then
    // null, unless another arena has been requested.
    Platform::Event<const std::string&> ArenaFailed;

    // Unloads everything at once and drops the waiting completions.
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
    std::deque<Change> changes;                                         // the first request is in progress
    std::unique_ptr<SceneLoader> loader;                                // for the arena in `loaded`
    Arena loaded;                                                       // loaded, loading or unloading
    std::shared_ptr<const bool> life = std::make_shared<const bool>();  // expires in Dispose, which Finish checks
};

}  // namespace Gameplay
