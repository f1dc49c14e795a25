#pragma once

#include "core/bundles/AssetBundleWrapper.h"
#include "gameplay/simulation/court/BotCourtCoveragePropertiesAsset.h"
#include "gameplay/simulation/court/TennisCourtInterestPointsManager.h"
#include "gameplay/simulation/court/TennisCourtPropertiesAsset.h"
#include "gameplay/simulation/court/TourCourtPropertiesAsset.h"

namespace Gameplay {

// Loads the data of the courts from asset bundles once. Returns a new copy for every match, because matches modify
// their data.
class GameplayAssetsManager {
public:
    // If a file can't be loaded, throws a DataError with the file's name and the reason.
    GameplayAssetsManager(const AssetBundleWrapper& courtTemplates, const AssetBundleWrapper& gameplayTemplates);
    // Reads the unpacked asset folders instead of bundles. Used by tests and tools.
    GameplayAssetsManager();

    TennisCourtPropertiesAsset CreateSinglesCourtProperties() const { return singlesCourt; }
    TourCourtPropertiesAsset CreateTourCourtProperties() const { return tourCourts; }
    BotCourtCoveragePropertiesAsset CreateBotCourtCoverageProperties() const { return botCourt; }
    TennisCourtInterestPointsManager CreateInterestPointsFactory() const { return interestPoints; }

private:
    TennisCourtPropertiesAsset singlesCourt;
    TourCourtPropertiesAsset tourCourts;
    BotCourtCoveragePropertiesAsset botCourt;
    TennisCourtInterestPointsManager interestPoints;
};

}  // namespace Gameplay
