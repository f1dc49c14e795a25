#pragma once

#include "model/matches/ArenaAssetsCollection.h"
#include "stage/objects/BundlePrefabs.h"

namespace Metagame {

// Provides what is needed to show a tour: the assets of its arena, and its camera for matchmaking.
class TourAssetsManager {
public:
    // The bundle contains the cameras. It must outlive this object, as must the engine.
    TourAssetsManager(Platform::Engine& engine, const Gameplay::AssetBundleWrapper& bundle,
                      ArenaAssetsCollection arenas)
        : engine(engine), bundle(bundle), arenas(std::move(arenas)) {}

    // Returns null for a tour without an arena.
    const TourArenaAssets* GetAssets(const std::string& tourId) const { return arenas.GetTourAssetsById(tourId); }

    // Creates a camera that films a player while the two opponents are presented. Returns null if the tour has none.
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
