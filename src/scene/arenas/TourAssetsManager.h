#pragma once

#include "model/matches/ArenaAssetsCollection.h"
#include "stage/objects/BundlePrefabs.h"

namespace Metagame {

// What is seen of the tours.
class TourAssetsManager {
public:
    // The bundle has the cameras. It and the engine must outlive this.
    TourAssetsManager(Platform::Engine& engine, const Gameplay::AssetBundleWrapper& bundle,
                      ArenaAssetsCollection arenas)
        : engine(engine), bundle(bundle), arenas(std::move(arenas)) {}

    // Nothing for a tour without an arena.
    const TourArenaAssets* GetAssets(const std::string& tourId) const { return arenas.GetTourAssetsById(tourId); }

    // A new camera that films a player while opponents are shown to each other; nothing where the tour has none.
    Platform::SceneObject* CreateMatchmakingCinematicCameraPrefab(const std::string& tourId) const {
        const TourArenaAssets* arena = GetAssets(tourId);
        if (!arena) return nullptr;
        const auto* camera = Gameplay::LoadPrefab(bundle, engine, arena->MatchmakingCinematicCameraPrefabName);
        return camera ? &camera->Create(engine.scenes.Active()) : nullptr;
    }

private:
    Platform::Engine& engine;
    const Gameplay::AssetBundleWrapper& bundle;
    const ArenaAssetsCollection arenas;
};

}  // namespace Metagame
