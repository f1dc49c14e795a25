#pragma once

#include <functional>
#include <string>

namespace Gameplay {
class AssetBundleLibrary;
class CharacterCurveParametersAsset;
class IGameplayClient;
struct GameConfig;
}  // namespace Gameplay
namespace Marrowvale {
class Preferences;
}
namespace Marrowvale::UI {
class SceneWireframe;
}  // namespace Marrowvale::UI
class UIBasicViewControllerFactory;
namespace Utils {
class DebugRuntimeConfigurationUtil;
}

// What a development panel acts on: the program's rooms hand in their services as they come to be, and must outlive it
// or hand in others.
class DebugOptions {
public:
    static DebugOptions& Current() {
        static DebugOptions options;
        return options;
    }

    struct Match {
        Gameplay::IGameplayClient* gameplayClient = nullptr;
        std::string matchId;
        std::string playerId;
        std::string accessToken;  // never shown or logged
    };

    void SetupGameplayClient(Gameplay::IGameplayClient& client, std::string matchId, std::string playerId,
                             std::string accessToken) {
        match = {&client, std::move(matchId), std::move(playerId), std::move(accessToken)};
    }
    void SetupViewControllerDependencies(UIBasicViewControllerFactory& factory,
                                         Marrowvale::UI::SceneWireframe& wireframe) {
        vcFactory = &factory;
        sceneWireframe = &wireframe;
    }
    void SetupConfiguration(Utils::DebugRuntimeConfigurationUtil& value) { configuration = &value; }
    void SetupAssetBundleLibrary(Gameplay::AssetBundleLibrary& value) { assetBundleLibrary = &value; }
    void SetupGameplayConfig(Gameplay::GameConfig& value) { gameConfig = &value; }
    void SetupCharacterCurveParameters(Gameplay::CharacterCurveParametersAsset& value) { characterCurveParameters = &value; }
    void SetupTennisAppPreferences(Marrowvale::Preferences& value) { preferences = &value; }
    void SetupCallbacks(std::function<void(bool)> restart) { restartGame = std::move(restart); }

    const Match& CurrentMatch() const { return match; }

private:
    Match match;
    UIBasicViewControllerFactory* vcFactory = nullptr;
    Marrowvale::UI::SceneWireframe* sceneWireframe = nullptr;
    Utils::DebugRuntimeConfigurationUtil* configuration = nullptr;
    Gameplay::AssetBundleLibrary* assetBundleLibrary = nullptr;
    Gameplay::GameConfig* gameConfig = nullptr;
    Gameplay::CharacterCurveParametersAsset* characterCurveParameters = nullptr;
    Marrowvale::Preferences* preferences = nullptr;
    std::function<void(bool)> restartGame;
};
