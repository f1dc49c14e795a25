/*
 * Load fills one MatchAssets from the court manager and the asset bundle, and this stays in memory
 * as the template for all matches. SetConfiguration changes the template, and CreateMatchAssets
 * copies it. A match that already has its copy is therefore unaffected by later changes.
 */
#include "gameplay/simulation/tuning/GameplayParametersManager.h"

#include "core/bundles/AssetFolder.h"
#include "flight/FixedStep.h"

namespace Gameplay {

namespace {

MatchAssets Load(const GameplayAssetsManager& courts, const AssetBundleWrapper& bundle) {
    // The type of the target field decides as which type the asset is read, so the name has to
    // belong to an asset of that type.
    const auto read = [&]<class T>(T& asset, const char* name) { asset = bundle.ReadAsset<T>(name); };
    MatchAssets assets;
    assets.SinglesCourtProperties = courts.CreateSinglesCourtProperties();
    assets.TourCourtProperties = courts.CreateTourCourtProperties();
    assets.BotCourtProperties = courts.CreateBotCourtCoverageProperties();
    assets.TennisCourtInterestPoints = courts.CreateInterestPointsFactory();
    read(assets.CharacterCurveParameters, "CharacterCurveParameters");
    read(assets.BullseyeSetupNormal, "BullseyeSetupNormal");
    read(assets.Config.BallVisualParameters, "BallVisualParameters");
    read(assets.Config.PlayerMovementVisualParameters, "PlayerMovementVisualParameters");
    read(assets.Config.Parameters, "GameplayParameters");
    read(assets.Config.SwipeTimeParameters, "SwipeTimeParameters");
    read(assets.Config.StaminaParameters, "StaminaParameters");
    read(assets.Config.TutorialBotsPhysicsParameters, "TutorialBotsPhysicsParameters");
    read(assets.Config.CameraParameters, "CameraParameters");
    read(assets.Config.AnimationMetadata, "AnimationMetadata");
    return assets;
}

}  // namespace

GameplayParametersManager::GameplayParametersManager(const GameplayAssetsManager& courts,
                                                     const AssetBundleWrapper& bundle)
    : loaded(Load(courts, bundle)) {}

// The court manager and the bundle are temporaries that are gone once this constructor has
// finished, so they serve for loading only.
GameplayParametersManager::GameplayParametersManager()
    : GameplayParametersManager(GameplayAssetsManager(), UnpackedBundle("gameplay")) {}

// Both assets need the same selection, because Configuration() reports only the one in Parameters.
void GameplayParametersManager::SetConfiguration(ActiveCurves active) {
    loaded.Config.Parameters.SetConfiguration(active);
    loaded.Config.SwipeTimeParameters.SetConfiguration(active);
}

std::unique_ptr<MatchAssets> GameplayParametersManager::CreateMatchAssets() const {
    auto assets = std::make_unique<MatchAssets>(loaded);
    // The copied pauses were calculated with the tick length at loading time. They are calculated
    // again here, because the length may have changed since then.
    assets->Config.IntermissionParameters = StandardIntermissionParams(FixedStep::Seconds());
    return assets;
}

}  // namespace Gameplay
