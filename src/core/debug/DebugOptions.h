#pragma once

#include <functional>
#include <string>

namespace Gameplay {
class AssetBundleLibrary;
class CharacterCurveParametersAsset;
class IGameplayClient;
class IMetagameClient;
struct GameConfig;
}  // namespace Gameplay
namespace Marrowvale {
class NotificationsManager;
class Preferences;
}  // namespace Marrowvale
namespace Metagame {
class CacheCollection;
class CheatsClient;
class ClientQueue;
struct ConfigCollection;
class PlayerPassCardClient;
class ShopClient;
class TourRankClient;
}  // namespace Metagame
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
    void SetupMetagameClient(Gameplay::IMetagameClient& client, Metagame::ClientQueue& queue) {
        metagameClient = &client;
        metagameQueue = &queue;
    }
    void SetupClients(Metagame::CheatsClient& cheats, Metagame::ShopClient& shop,
                      Metagame::PlayerPassCardClient& passCard, Metagame::TourRankClient& tourRank) {
        cheatsClient = &cheats;
        shopClient = &shop;
        passCardClient = &passCard;
        tourRankClient = &tourRank;
    }
    void SetupNotifications(Marrowvale::NotificationsManager& value) { notifications = &value; }
    void SetupCaches(Metagame::CacheCollection& value) { cacheCollection = &value; }
    void SetupConfigs(const Metagame::ConfigCollection& value) { configCollection = &value; }
    void SetupConfiguration(Utils::DebugRuntimeConfigurationUtil& value) { configuration = &value; }
    void SetupAssetBundleLibrary(Gameplay::AssetBundleLibrary& value) { assetBundleLibrary = &value; }
    void SetupGameplayConfig(Gameplay::GameConfig& value) { gameConfig = &value; }
    void SetupCharacterCurveParameters(Gameplay::CharacterCurveParametersAsset& value) {
        characterCurveParameters = &value;
    }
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
    Gameplay::IMetagameClient* metagameClient = nullptr;
    Metagame::ClientQueue* metagameQueue = nullptr;
    Metagame::CheatsClient* cheatsClient = nullptr;
    Metagame::ShopClient* shopClient = nullptr;
    Metagame::PlayerPassCardClient* passCardClient = nullptr;
    Metagame::TourRankClient* tourRankClient = nullptr;
    Marrowvale::NotificationsManager* notifications = nullptr;
    Metagame::CacheCollection* cacheCollection = nullptr;
    const Metagame::ConfigCollection* configCollection = nullptr;
    std::function<void(bool)> restartGame;
};
