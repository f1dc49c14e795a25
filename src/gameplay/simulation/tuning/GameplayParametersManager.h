#pragma once

#include <memory>

#include "gameplay/simulation/court/GameplayAssetsManager.h"
#include "gameplay/simulation/tuning/MatchAssets.h"

namespace Gameplay {

// Reads the bundle of gameplay parameters once. It gives every match its own copy of them and of the courts, since a
// match writes into what it is played with.
class GameplayParametersManager {
public:
    // Throws a DataError that names the file and the fault.
    GameplayParametersManager(const GameplayAssetsManager& courts, const AssetBundleWrapper& bundle);
    // From the folders that the bundles are packed from, for tests and tools.
    GameplayParametersManager();

    // The developer's choice of curves, for the matches to come.
    void SetConfiguration(ActiveCurves active);
    ActiveCurves Configuration() const { return loaded.Config.Parameters.Configuration(); }

    // For a match with the fixed step of the moment.
    std::unique_ptr<MatchAssets> CreateMatchAssets() const;

private:
    MatchAssets loaded;
};

}  // namespace Gameplay
