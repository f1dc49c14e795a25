#include "gameplay/simulation/tuning/GameplayParametersManager.h"

#include "gameplay/flight/FixedStep.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"

namespace Gameplay {

namespace {

MatchAssets Load(const std::filesystem::path& folder) {
    const auto read = [&]<class T>(T& asset, const char* name) {
        asset = Platform::LoadDataAsset<T>(folder / "gameplay" / (std::string(name) + ".json"));
    };
    MatchAssets assets;
    read(assets.SinglesCourtProperties, "SinglesCourtProperties");
    read(assets.TourCourtProperties, "TourCourtProperties");
    read(assets.BotCourtProperties, "BotCourtProperties");
    read(assets.TennisCourtInterestPoints, "TennisCourtInterestPoints");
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

GameplayParametersManager::GameplayParametersManager(const std::filesystem::path& assetsFolder)
    : loaded(Load(assetsFolder)) {}

GameplayParametersManager::GameplayParametersManager() : GameplayParametersManager(Platform::AssetsFolder()) {}

void GameplayParametersManager::SetConfiguration(ActiveCurves active) {
    loaded.Config.Parameters.SetConfiguration(active);
    loaded.Config.SwipeTimeParameters.SetConfiguration(active);
}

std::unique_ptr<MatchAssets> GameplayParametersManager::CreateMatchAssets() const {
    auto assets = std::make_unique<MatchAssets>(loaded);
    assets->Config.IntermissionParameters = StandardIntermissionParams(FixedStep::Seconds());
    return assets;
}

}  // namespace Gameplay
