#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "core/bundles/AssetBundleLibrary.h"
#include "core/bundles/ScenePool.h"
#include "model/matches/ArenaAssetsCollection.h"

namespace Marrowvale {

// Opens the arenas in which matches take place. Only one arena is open at a time. Each tour, a level of the game, has
// an arena, but several tours may use the same one.
class TourArenas {
public:
    // Receives the arena's scene. Receives null if the arena can't be opened, or if another arena has been requested in
    // the meantime.
    using OnOpened = std::function<void(Platform::Scene* arena)>;

    // `engine`, `bundles` and `pool` must outlive this object.
    TourArenas(Platform::Engine& engine, Gameplay::AssetBundleLibrary& bundles, Gameplay::ScenePool& pool,
               Metagame::ArenaAssetsCollection assets);

    // Opens the tour's arena, and downloads it first if necessary. If the arena is already open, calls back
    // immediately. If another arena is requested during the download, only the newer request opens its arena.
    void Open(const std::string& tourId, OnOpened onOpened);
    // The next three functions check whether the tour's arena must be downloaded, return the progress of this download,
    // and cancel it.
    Gameplay::AssetBundleLibrary::Need WillNeedDownload(const std::string& tourId) const;
    Gameplay::AssetBundleLibrary::Stats GetDownloadStats(const std::string& tourId) const;
    void CancelDownload(const std::string& tourId);
    // Returns the scene of the arena that is open or being loaded. Returns null if this scene doesn't exist yet.
    Platform::Scene* Current() const;

private:
    const Gameplay::ScenePool::Arena& ArenaFor(const std::string& tourId) const {
        return arenas.at(assets.ArenaFor(tourId).SceneName);
    }

    Platform::Engine& engine;
    Gameplay::AssetBundleLibrary& bundles;
    Gameplay::ScenePool& pool;
    const Metagame::ArenaAssetsCollection assets;
    // Maps the name of each arena's scene to the arena. Tours with the same scene must share one pointer, because the
    // scene pool compares arenas by their pointers.
    std::map<std::string, Gameplay::ScenePool::Arena> arenas;
    Gameplay::ScenePool::Arena askedForLast;
};

}  // namespace Marrowvale
