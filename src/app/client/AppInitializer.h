#pragma once

#include "app/client/AppServices.h"
#include "app/client/StartPopups.h"
#include "app/home/HomeMatchmakingClient.h"
#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/hub/UIMainHubPresentRequestPool.h"

namespace Marrowvale {

// One game from the login to its end: connects, loads the player's account, builds what all screens work with and shows the
// first of them.
class AppInitializer {
public:
    explicit AppInitializer(AppServices services);
    AppInitializer(const AppInitializer&) = delete;

    void Init();
    void Update();
    void OnApplicationPause(bool paused) { wireframe->OnApplicationPause(paused); }
    void Destroy(bool clearScenePool);

    // None before the player's account is loaded.
    const Metagame::CacheCollection* Caches() const { return caches.get(); }

private:
    void Connect();
    // With the account of this device.
    void Login(std::function<void()> onLoggedIn);
    void LoadPlayer();
    void InitGame();
    void GotoMenu();
    // Shows why it does not go on. The player tries again.
    void ConnectionFailure(const std::string& code, const std::string& message, const boost::json::object& reply = {});
    std::shared_ptr<Metagame::ConfigCollection> LoadConfigs() const;

    const AppServices services;
    std::optional<UITennisSceneWireframe> wireframe;
    std::shared_ptr<UI::LoadProgressMap> progress;
    Analytics::NullAppAnalytics analytics;
    Utils::SystemClockUtil clock;

    std::shared_ptr<Metagame::Player> player;
    std::unique_ptr<App::LineConnection> connection;
    std::optional<StartPopups> popups;
    bool isConnecting = false;  // as soon as somebody is there
    std::shared_ptr<const Metagame::ConfigCollection> configs;
    std::shared_ptr<Metagame::CacheCollection> caches;
    std::optional<Metagame::LocalGameplayMatchManager> matches;
    std::optional<Gameplay::MatchServices> matchServices;
    std::optional<Metagame::UIItemAttributeFactory> attributes;
    UIMainHubPresentRequestPool hubRequests;
    std::optional<UIViewControllerFactory> screens;
};

}  // namespace Marrowvale
