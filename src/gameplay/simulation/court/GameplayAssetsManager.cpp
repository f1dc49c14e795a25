/*
 * Reads the court data once, when the manager is constructed, and keeps it by value as the source
 * of later copies.
 */
#include "gameplay/simulation/court/GameplayAssetsManager.h"

#include "core/bundles/AssetFolder.h"

namespace Gameplay {

GameplayAssetsManager::GameplayAssetsManager(const AssetBundleWrapper& courtTemplates,
                                             const AssetBundleWrapper& gameplayTemplates)
    : singlesCourt(courtTemplates.ReadAsset<TennisCourtPropertiesAsset>("SinglesCourtProperties")),
      tourCourts(courtTemplates.ReadAsset<TourCourtPropertiesAsset>("TourCourtProperties")),
      botCourt(courtTemplates.ReadAsset<BotCourtCoveragePropertiesAsset>("BotCourtProperties")),
      interestPoints(
          gameplayTemplates.ReadAsset<TennisCourtInterestPointsManager>("TennisCourtInterestPointsFactory")) {}

// The bundles are needed only while the other constructor runs, because the members hold the
// loaded assets and no reference to a bundle.
GameplayAssetsManager::GameplayAssetsManager()
    : GameplayAssetsManager(UnpackedBundle("courts"), UnpackedBundle("objects")) {}

}  // namespace Gameplay
