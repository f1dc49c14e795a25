#include "screens/services/TourArenas.h"

namespace Marrowvale {

TourArenas::TourArenas(Platform::Engine& engine, Gameplay::AssetBundleLibrary& bundles, Gameplay::ScenePool& pool,
                       Metagame::ArenaAssetsCollection assets)
    : engine(engine), bundles(bundles), pool(pool), assets(std::move(assets)) {
    for (const Metagame::TourArenaAssets& tour : this->assets.ArenaAssets) {
        Gameplay::ScenePool::Arena& arena = arenas[tour.SceneName];
        if (arena) continue;
        arena = std::make_shared<Gameplay::SceneCollection>(
            Gameplay::SceneCollection{tour.SceneBundleName, tour.SceneName});
    }
}

void TourArenas::Open(const std::string& tourId, OnOpened onOpened) {
    const auto arena = ArenaFor(tourId);
    askedForLast = arena;
    bundles.LoadAssetBundle(arena->AssetBundleName, [this, arena, onOpened = std::move(onOpened)](auto* bundle) {
        if (!bundle || arena != askedForLast) return onOpened(nullptr);
        pool.Load(arena, [this, arena, onOpened] { onOpened(engine.scenes.Find(arena->AssetSceneName)); });
    });
}

Gameplay::AssetBundleLibrary::Need TourArenas::WillNeedDownload(const std::string& tourId) const {
    return bundles.WillNeedDownload(ArenaFor(tourId)->AssetBundleName);
}

Gameplay::AssetBundleLibrary::Stats TourArenas::GetDownloadStats(const std::string& tourId) const {
    return bundles.GetDownloadStats(ArenaFor(tourId)->AssetBundleName);
}

void TourArenas::CancelDownload(const std::string& tourId) {
    bundles.CancelAssetBundleLoad(ArenaFor(tourId)->AssetBundleName);
}

Platform::Scene* TourArenas::Current() const {
    const auto& arena = pool.ArenaAsset();
    return arena ? engine.scenes.Find(arena->AssetSceneName) : nullptr;
}

}  // namespace Marrowvale
