#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/scene/Ref.h"

namespace Gameplay {
class AssetBundleLibrary;
class CharacterCurveParametersAsset;
class IGameplayClient;
class IMetagameClient;
struct GameConfig;
}  // namespace Gameplay
namespace Marrowvale {
class AppPreferences;
class NotificationsManager;
class UIMainHubViewController;
class UIViewControllerFactory;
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
namespace Utils {
class DebugRuntimeConfigurationUtil;
}

// The parts of the game that a debug panel can control. Each thread has its own instance, because tests run one game
// per thread. The game registers its services here when it creates them, and removes them when it ends. References to
// closed screens and finished matches become null.
//
//     DebugOptions::Current().restartGame(true);
struct DebugOptions {
    static DebugOptions& Current() {
        static thread_local DebugOptions options;
        return options;
    }

    Marrowvale::UIViewControllerFactory* vcFactory = nullptr;
    Marrowvale::UI::SceneWireframe* sceneWireframe = nullptr;
    void SetupViewControllerDependencies(Marrowvale::UIViewControllerFactory& factory,
                                         Marrowvale::UI::SceneWireframe& wireframe) {
        vcFactory = &factory;
        sceneWireframe = &wireframe;
    }
    Platform::Ref<Marrowvale::UIMainHubViewController> HubVc;
    std::function<void(bool clearScenePool)> restartGame;
    void SetupCallbacks(std::function<void(bool clearScenePool)> restart) { restartGame = std::move(restart); }

    Gameplay::IMetagameClient* metagameClient = nullptr;
    Metagame::ClientQueue* metagameQueue = nullptr;
    void SetupMetagameClient(Gameplay::IMetagameClient& client, Metagame::ClientQueue& queue) {
        metagameClient = &client;
        metagameQueue = &queue;
    }
    std::shared_ptr<Metagame::CheatsClient> cheatsClient;
    std::shared_ptr<Metagame::ShopClient> shopClient;
    std::shared_ptr<Metagame::PlayerPassCardClient> passCardClient;
    std::shared_ptr<Metagame::TourRankClient> tourRankClient;
    void SetupClients(std::shared_ptr<Metagame::CheatsClient> cheats, std::shared_ptr<Metagame::ShopClient> shop,
                      std::shared_ptr<Metagame::PlayerPassCardClient> passCard,
                      std::shared_ptr<Metagame::TourRankClient> tourRank) {
        cheatsClient = std::move(cheats);
        shopClient = std::move(shop);
        passCardClient = std::move(passCard);
        tourRankClient = std::move(tourRank);
    }
    Metagame::CacheCollection* cacheCollection = nullptr;
    void SetupCaches(Metagame::CacheCollection& caches) { cacheCollection = &caches; }
    const Metagame::ConfigCollection* configCollection = nullptr;
    void SetupConfigs(const Metagame::ConfigCollection& configs) { configCollection = &configs; }

    // The most recently joined match.
    Platform::Ref<Gameplay::IGameplayClient> gameplayClient;
    std::string matchId, playerId;
    std::string accessToken;  // never shown or logged
    void SetupGameplayClient(Platform::Ref<Gameplay::IGameplayClient> client, std::string match, std::string player,
                             std::string token) {
        gameplayClient = std::move(client);
        matchId = std::move(match);
        playerId = std::move(player);
        accessToken = std::move(token);
    }

    Marrowvale::NotificationsManager* notifications = nullptr;
    void SetupNotifications(Marrowvale::NotificationsManager& manager) { notifications = &manager; }
    Marrowvale::AppPreferences* preferences = nullptr;
    void SetupTennisAppPreferences(Marrowvale::AppPreferences& chosen) { preferences = &chosen; }
    Utils::DebugRuntimeConfigurationUtil* configuration = nullptr;
    void SetupConfiguration(Utils::DebugRuntimeConfigurationUtil& switches) { configuration = &switches; }
    Gameplay::AssetBundleLibrary* assetBundleLibrary = nullptr;
    void SetupAssetBundleLibrary(Gameplay::AssetBundleLibrary& bundles) { assetBundleLibrary = &bundles; }
    Gameplay::GameConfig* gameConfig = nullptr;
    void SetupGameplayConfig(Gameplay::GameConfig& config) { gameConfig = &config; }
    Gameplay::CharacterCurveParametersAsset* characterCurveParameters = nullptr;
    void SetupCharacterCurveParameters(Gameplay::CharacterCurveParametersAsset& curves) {
        characterCurveParameters = &curves;
    }
};
