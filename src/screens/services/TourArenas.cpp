#include "screens/services/TourArenas.h"

namespace Marrowvale {

TourArenas::TourArenas(Platform::Engine& engine, Gameplay::AssetBundleLibrary& bundles, Gameplay::ScenePool& pool,
                       const Metagame::ArenaAssetsCollection& assets)
    : engine(engine), bundles(bundles), pool(pool) {
    std::map<std::string, Gameplay::ScenePool::Arena> byScene;
    for (const Metagame::TourArenaAssets& tour : assets.ArenaAssets) {
        Gameplay::ScenePool::Arena& arena = byScene[tour.SceneName];
        if (!arena) {
            arena = std::make_shared<Gameplay::SceneCollection>(
                Gameplay::SceneCollection{tour.SceneBundleName, tour.SceneName});
        }
        arenas[tour.TourId] = arena;
    }
}

void TourArenas::Open(const std::string& tourId, OnOpened onOpened) {
    const auto found = arenas.find(tourId);
    if (found == arenas.end()) return onOpened(nullptr);
    const auto arena = found->second;
    bundles.LoadAssetBundle(arena->AssetBundleName, [this, arena, onOpened = std::move(onOpened)](auto* bundle) {
        if (!bundle) return onOpened(nullptr);
        pool.Load(arena, [this, arena, onOpened] { onOpened(engine.scenes.Find(arena->AssetSceneName)); });
    });
}

Gameplay::AssetBundleLibrary::Need TourArenas::WillNeedDownload(const std::string& tourId) const {
    const auto found = arenas.find(tourId);
    return found == arenas.end() ? Gameplay::AssetBundleLibrary::Need{}
                                 : bundles.WillNeedDownload(found->second->AssetBundleName);
}

Gameplay::AssetBundleLibrary::Stats TourArenas::GetDownloadStats(const std::string& tourId) const {
    return bundles.GetDownloadStats(arenas.at(tourId)->AssetBundleName);
}

void TourArenas::CancelDownload(const std::string& tourId) {
    bundles.CancelAssetBundleLoad(arenas.at(tourId)->AssetBundleName);
}

Platform::Scene* TourArenas::Current() const {
    const auto& arena = pool.ArenaAsset();
    return arena ? engine.scenes.Find(arena->AssetSceneName) : nullptr;
}

}  // namespace Marrowvale
