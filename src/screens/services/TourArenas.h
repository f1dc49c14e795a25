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
    // Hears the arena's scene, or nothing when it cannot be had.
    using OnOpened = std::function<void(Platform::Scene* arena)>;

    // What it is given must outlive it.
    TourArenas(Platform::Engine& engine, Gameplay::AssetBundleLibrary& bundles, Gameplay::ScenePool& pool,
               Metagame::ArenaAssetsCollection assets);

    // Downloads it first if need be. Of an arena that is open already, it calls back at once. One that comes when
    // another was asked for meanwhile is not opened: it would take that one's place.
    void Open(const std::string& tourId, OnOpened onOpened);
    // Of the tour's arena.
    Gameplay::AssetBundleLibrary::Need WillNeedDownload(const std::string& tourId) const;
    Gameplay::AssetBundleLibrary::Stats GetDownloadStats(const std::string& tourId) const;
    void CancelDownload(const std::string& tourId);
    // The one that is open, or on its way.
    Platform::Scene* Current() const;

private:
    const Gameplay::ScenePool::Arena& ArenaFor(const std::string& tourId) const {
        return arenas.at(assets.ArenaFor(tourId).SceneName);
    }

    Platform::Engine& engine;
    Gameplay::AssetBundleLibrary& bundles;
    Gameplay::ScenePool& pool;
    const Metagame::ArenaAssetsCollection assets;
    // By their scenes. The pool knows an arena by its reference, so tours with the same arena share one.
    std::map<std::string, Gameplay::ScenePool::Arena> arenas;
    Gameplay::ScenePool::Arena askedForLast;
};

}  // namespace Marrowvale
