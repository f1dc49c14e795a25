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

// Runs the game from the login until the game ends or restarts. Connects to the back-end, loads the player's account,
// creates the services for the screens, and opens the first screen.
class AppInitializer {
public:
    explicit AppInitializer(AppServices services);
    AppInitializer(const AppInitializer&) = delete;

    // Starts the game. Shows the progress on `loadingScreen`, which must already be visible, or on a new loading screen
    // if it is null.
    void Init(UILoadingViewController* loadingScreen = nullptr);
    void Update();
    void OnApplicationFocus(bool focused) { wireframe->OnApplicationFocus(focused); }
    void OnApplicationPause(bool paused);
    void Destroy(bool clearScenePool);

    // Returns true while the player is on a court (in a match, practice or replay) or on the way to a match.
    bool IsPlaying() const;

    // Returns the player's data, or null until the account has been loaded.
    Metagame::CacheCollection* Caches() const { return session ? session->Services()->caches.get() : nullptr; }

    // Returns the factory of all screens, or null until the account has been loaded.
    UIViewControllerFactory* Screens() { return screens ? &*screens : nullptr; }
    UITennisSceneWireframe& Wireframe() { return *wireframe; }

private:
    void OpenSession();
    // Connects to the back-end. If that takes a long time while the game is starting, shows a popup about the bad
    // connection.
    void Connect(const std::string& reason = "");
    void EndWaiting();
    void FollowSession();
    void StopReconnecting();
    // Called if the connection has failed. Usually shows the reason and a button to try again.
    void OnFailed(const Metagame::MetagameSession::Failure& failure);
    // Called if the back-end doesn't know the player's account. Offers the player a new account, or restarts the game
    // if it was already running.
    void OnUnknownAccount();
    // Called if the connection fails while another window of the game runs the servers. After a short pause, looks for
    // the window that runs them now, or starts servers in this window. If this succeeds, restarts the game to use them,
    // otherwise tries to connect again.
    void LookForServers(const std::string& reason);
    void InitGame();
    // Connects the developers' debug panel with this game.
    void SetupDebug();
    // Starts to log in to the chat and club service. The game doesn't wait for the result.
    void InitSocial();
    // Opens the first screen after the account has been loaded.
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
    bool isLineLost = false;   // connection lost, but loading screen not shown yet
    int looksForServers = 0;   // number of searches for servers since the last login or "Try again"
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
    Analytics::NullAppAnalytics silentAnalytics;            // ignores all events, because replays aren't reported
    std::optional<UIViewControllerFactory> screens;
    std::optional<ReplayPlayerUtil> replays;  // plays replays from links until the hub takes over
};

}  // namespace Marrowvale
