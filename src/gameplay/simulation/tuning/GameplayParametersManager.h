#pragma once

#include <memory>

#include "gameplay/simulation/court/GameplayAssetsManager.h"
#include "gameplay/simulation/tuning/MatchAssets.h"

namespace Gameplay {

// Loads the gameplay parameters once, and creates a copy of them and of the court data for every match, because matches
// modify their data.
class GameplayParametersManager {
public:
    // Throws a DataError that names the file and the error.
    GameplayParametersManager(const GameplayAssetsManager& courts, const AssetBundleWrapper& bundle);
    // Reads the unpacked asset folders instead of bundles. Used by tests and tools.
    GameplayParametersManager();

    // Selects the curves for all later matches. For developers.
    void SetConfiguration(ActiveCurves active);
    ActiveCurves Configuration() const { return loaded.Config.Parameters.Configuration(); }

    // Uses the current FixedStep to calculate the lengths of the match's pauses.
    std::unique_ptr<MatchAssets> CreateMatchAssets() const;

private:
    MatchAssets loaded;
};

}  // namespace Gameplay
