#pragma once

#include "app/client/AppServices.h"
#include "app/client/StartPopups.h"
#include "court/match/MatchSilence.h"
#include "court/sound/AudioCollectionManager.h"
#include "metagame/clients/ClientFactory.h"
#include "metagame/clients/account/DevelopmentPlatform.h"
#include "metagame/clients/account/MetagameSession.h"
#include "metagame/clients/matches/RegionClient.h"
#include "metagame/clients/shop/LocalStore.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "modules/ads/AdsManager.h"
#include "modules/mailbox/MailboxManager.h"
#include "modules/notifications/NotificationsManager.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/matches/RejoinMatchProcess.h"
#include "screens/matches/ReplayPlayerUtil.h"

namespace Marrowvale {

// Runs the game from the login until it ends or restarts. Connects to the back-end, loads the player's account, creates
// the services that all screens use, and shows the first screen.
class AppInitializer {
public:
    explicit AppInitializer(AppServices services);
    AppInitializer(const AppInitializer&) = delete;

    // Uses the given loading screen if it's already visible, otherwise opens one.
    void Init(UILoadingViewController* loadingScreen = nullptr);
    void Update();
    void OnApplicationFocus(bool focused) { wireframe->OnApplicationFocus(focused); }
    void OnApplicationPause(bool paused);
    void Destroy(bool clearScenePool);

    // Returns null until the player's account is loaded.
    Metagame::CacheCollection* Caches() const { return session ? session->Services()->caches.get() : nullptr; }

    // Returns null until the player's account is loaded.
    UIViewControllerFactory* Screens() { return screens ? &*screens : nullptr; }
    UITennisSceneWireframe& Wireframe() { return *wireframe; }

private:
    void OpenSession();
    // Connects to the back-end. If that takes long while the game is starting, tells the player that the connection is
    // bad.
    void Connect(const std::string& reason = "");
    void EndWaiting();
    void FollowSession();
    void ClearCourt();
    // Handles a failed connection: usually shows the reason and a button to try again.
    void OnFailed(const Metagame::MetagameSession::Failure& failure);
    // Reconnects after a short pause. If another window ran the servers and has been closed, first looks for the window
    // that replaces it.
    void LookForServers(const std::string& reason);
    void InitGame();
    // Registers the game's services for the developers' debug panel.
    void SetupDebug();
    // Logs in to the social service, which provides the player's guild and its chat. The game doesn't wait for it.
    void InitSocial();
    // Opens the first screen once the account is loaded.
    void ContinueInitialization();
    void RejoinMatch();
    void PlayPendingReplay();
    void GotoMenu();

    const AppServices services;
    std::optional<UITennisSceneWireframe> wireframe;
    std::shared_ptr<UI::LoadProgressMap> progress;
    std::optional<StartPopups> popups;

    std::optional<Metagame::MetagameSession> session;
    Platform::RoutineHandle waiting;
    Platform::Ref<Platform::SceneObject> badConnection;
    std::vector<Platform::Subscription> subscriptions;
    bool hasToConnect = true;  // whether to connect as soon as a match server is ready
    bool isLineLost = false;   // whether the connection is lost, but no loading screen is shown yet
    int looksForServers = 0;   // how often servers were searched for since the last login
    Platform::CoroutineUtil routines;
    std::optional<Metagame::LocalStore> store;
    Metagame::DevelopmentPlatform platform{Preferences::Of(services.engine)};
    std::optional<Metagame::ClientFactory> clients;
    std::optional<Metagame::RegionClient> regions;

    std::optional<Audio::AudioCollectionManager> audio;
    std::optional<AdsManager> ads;
    std::optional<MailboxManager> mailbox;
    std::optional<NotificationsManager> notifications;
    std::optional<Gameplay::MatchServices> matchServices;
    std::optional<Metagame::UIItemAttributeFactory> attributes;
    UIMainHubPresentRequestPool hubRequests;
    std::optional<Gameplay::MatchSilence> silence;
    RejoinMatchProcess rejoin;
    std::optional<Metagame::RejoinMatchInfo> runningMatch;  // a match that the player can rejoin
    Analytics::NullAppAnalytics silentAnalytics;            // for replays, which aren't reported
    std::optional<UIViewControllerFactory> screens;
    std::optional<ReplayPlayerUtil> replays;  // shows replays until the hub opens
};

}  // namespace Marrowvale
