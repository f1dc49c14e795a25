#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "core/bundles/AssetBundleLibrary.h"
#include "core/bundles/ScenePool.h"
#include "model/matches/ArenaAssetsCollection.h"

namespace Marrowvale {

// Opens the arenas of the tours, one at a time.
class TourArenas {
public:
    // Receives the arena's scene, or null if the arena can't be opened or another one has been requested meanwhile.
    using OnOpened = std::function<void(Platform::Scene* arena)>;

    // The engine, the bundles and the pool must outlive this object.
    TourArenas(Platform::Engine& engine, Gameplay::AssetBundleLibrary& bundles, Gameplay::ScenePool& pool,
               Metagame::ArenaAssetsCollection assets);

    // Opens the tour's arena, and downloads it first if necessary. Calls back at once if it's already open. An arena
    // isn't opened if another one was requested during its download, because it would replace the newer one.
    void Open(const std::string& tourId, OnOpened onOpened);
    // Size, progress and cancellation of the download of the tour's arena.
    Gameplay::AssetBundleLibrary::Need WillNeedDownload(const std::string& tourId) const;
    Gameplay::AssetBundleLibrary::Stats GetDownloadStats(const std::string& tourId) const;
    void CancelDownload(const std::string& tourId);
    // Returns the open arena's scene. While another arena is loading, returns that one's scene, or null if it doesn't
    // exist yet.
    Platform::Scene* Current() const;

private:
    const Gameplay::ScenePool::Arena& ArenaFor(const std::string& tourId) const {
        return arenas.at(assets.ArenaFor(tourId).SceneName);
    }

    Platform::Engine& engine;
    Gameplay::AssetBundleLibrary& bundles;
    Gameplay::ScenePool& pool;
    const Metagame::ArenaAssetsCollection assets;
    // The arenas by the names of their scenes. Tours with the same arena must share one pointer, because the pool
    // compares pointers.
    std::map<std::string, Gameplay::ScenePool::Arena> arenas;
    Gameplay::ScenePool::Arena askedForLast;
};

}  // namespace Marrowvale
