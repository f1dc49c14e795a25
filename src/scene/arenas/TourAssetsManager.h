#pragma once

#include "model/matches/ArenaAssetsCollection.h"
#include "stage/objects/BundlePrefabs.h"

namespace Metagame {

// Provides the arena's assets for each tour, and the camera that is used during matchmaking. A tour is a level of
// the game with its own arena.
class TourAssetsManager {
public:
    // The cameras are loaded from the bundle. The bundle and the engine must outlive this object.
    TourAssetsManager(Platform::Engine& engine, const Gameplay::AssetBundleWrapper& bundle,
                      ArenaAssetsCollection arenas)
        : engine(engine), bundle(bundle), arenas(std::move(arenas)) {}

    // Returns null if the tour has no arena.
    const TourArenaAssets* GetAssets(const std::string& tourId) const { return arenas.GetTourAssetsById(tourId); }

    // Creates the camera that films the players while they are presented to each other. Returns null if the tour has no
    // such camera.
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
