#pragma once

#include <memory>

#include "gameplay/simulation/court/GameplayAssetsManager.h"
#include "gameplay/simulation/tuning/MatchAssets.h"

namespace Gameplay {

// Loads the gameplay parameters once. For every match, creates a copy of them and of the court data, because matches
// modify their data.
class GameplayParametersManager {
public:
    // If a file can't be loaded, throws a DataError with the file's name and the reason.
    GameplayParametersManager(const GameplayAssetsManager& courts, const AssetBundleWrapper& bundle);
    // Reads the unpacked asset folders instead of bundles. Used by tests and tools.
    GameplayParametersManager();

    // Selects the tuning curves for all later matches. Only developers change them.
    void SetConfiguration(ActiveCurves active);
    ActiveCurves Configuration() const { return loaded.Config.Parameters.Configuration(); }

    // Creates the data of a new match. Set the length of FixedStep first, because the lengths of the match's pauses
    // depend on it.
    std::unique_ptr<MatchAssets> CreateMatchAssets() const;

private:
    MatchAssets loaded;
};

}  // namespace Gameplay
