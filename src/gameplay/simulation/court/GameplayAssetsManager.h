#pragma once

#include "core/bundles/AssetBundleWrapper.h"
#include "gameplay/simulation/court/BotCourtCoveragePropertiesAsset.h"
#include "gameplay/simulation/court/TennisCourtInterestPointsManager.h"
#include "gameplay/simulation/court/TennisCourtPropertiesAsset.h"
#include "gameplay/simulation/court/TourCourtPropertiesAsset.h"

namespace Gameplay {

// Reads the data of the courts from the template bundles once, and returns copies of it.
class GameplayAssetsManager {
public:
    // Throws a DataError that names the file and the problem.
    GameplayAssetsManager(const AssetBundleWrapper& courtTemplates, const AssetBundleWrapper& gameplayTemplates);
    // Reads the folders that the bundles are packed from. For tests and tools.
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
