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

// One game from the login to its end: connects, loads the player's account, builds what all screens work with and shows
// the first of them.
class AppInitializer {
public:
    explicit AppInitializer(AppServices services);
    AppInitializer(const AppInitializer&) = delete;

    // A loading screen that is up already goes on.
    void Init(UILoadingViewController* loadingScreen = nullptr);
    void Update();
    void OnApplicationFocus(bool focused) { wireframe->OnApplicationFocus(focused); }
    void OnApplicationPause(bool paused);
    void Destroy(bool clearScenePool);

    // None before the player's account is loaded.
    Metagame::CacheCollection* Caches() const { return session ? session->Services()->caches.get() : nullptr; }

    // None before that either.
    UIViewControllerFactory* Screens() { return screens ? &*screens : nullptr; }
    UITennisSceneWireframe& Wireframe() { return *wireframe; }

private:
    void OpenSession();
    // Who waits long for his account sees that his connection is bad, as the hub and matches tell it later.
    void Connect(const std::string& reason = "");
    void EndWaiting();
    void FollowSession();
    void ClearCourt();
    // Shows why it does not go on. The player tries again.
    void OnFailed(const Metagame::MetagameSession::Failure& failure);
    // Lets the player start over with a new account.
    void OnUnknownAccount();
    // The player of the first window may have closed it: then this one or another serves in a moment.
    void LookForServers(const std::string& reason);
    void InitGame();
    // For a panel that developers may open.
    void SetupDebug();
    // The player's guild and its chat, once the social service knows him. Nothing waits for it.
    void InitSocial();
    // Leads to the first screen.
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
    bool hasToConnect = true;  // as soon as somebody is there
    bool isLineLost = false;   // and nobody has shown yet that the player has to wait for it
    int looksForServers = 0;   // since somebody was there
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
    std::optional<Metagame::RejoinMatchInfo> runningMatch;  // that he can go back to
    Analytics::NullAppAnalytics silentAnalytics;            // nobody wants to know of replays
    std::optional<UIViewControllerFactory> screens;
    std::optional<ReplayPlayerUtil> replays;  // until there is a hub
};

}  // namespace Marrowvale
