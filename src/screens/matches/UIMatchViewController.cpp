#include "screens/matches/UIMatchViewController.h"

#include "court/hud/ForfeitButton.h"
#include "court/hud/MatchHud.h"
#include "court/hud/UIGameplayViewController.h"
#include "court/hud/connection/LagIconSystems.h"
#include "court/match/MatchSilence.h"
#include "ecs/generated/components/hud.h"
#include "match/building/MatchManager.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "net/client/ConnectionMonitor.h"
#include "screens/matches/UIEndMatchViewController.h"
#include "screens/services/BadConnection.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

UIMatchViewController::UIMatchViewController(UI::CanvasView& view, UIViewControllerFactory& screens,
                                             const MatchKind& kind, const Gameplay::GameRemoteConfig& remoteConfig,
                                             const Metagame::MatchData& match, Gameplay::IGameplayClient& lentClient,
                                             Exit exit)
    : ViewControllerImplementation(view),
      screens(screens),
      kind(kind),
      tournament(screens.services.caches.TournamentCache.SignedTournament()),
      match(match),
      exit(std::move(exit)),
      ownWay(screens.services.rejoin.TakeOwnWay()),
      aftermath(screens.services),
      events(view, screens.services.analytics) {
    const ScreenServices& services = screens.services;
    const std::string& publicId = services.caches.PlayerCache.PublicId();
    world =
        Gameplay::MatchManager(services.match)
            .CreateClientMatch(remoteConfig, match, lentClient, publicId, waitTimer, events.AddTo(services.matchParts));
    handler = std::make_unique<Gameplay::MatchHandler>(Gameplay::MatchHandlerServices{
        .world = world,
        .publicId = publicId,
        .client = lentClient,
        .wireframe = services.wireframe,
        .connections = services.wireframe.connectionHandler,
        .screen = *this,
        .aftermath = aftermath,
        .monitor = events.Monitor(),
        .analytics = services.analytics,
        .waitTimer = waitTimer,
        .coroutines = Platform::CoroutineUtil(view),
        .cleanup = [] {},  // everything is destroyed together with this screen
        .exit =
            [this](bool restart) {
                Leave(restart);
                // Reconnect to the back-end, because this reloads the player's account. Only the reloaded account
                // contains the match's result.
                if (!restart) this->screens.services.clients.Connection().ForceDisconnect();
            },
        .cancel = [this] { Leave(false); },
    });
    gameplay = &Gameplay::ScreenOf(world.Contexts());
    gameplay->SetMatchHandler(handler.get());
    gameplay->SetRewardHandler(CreateRewardHandler());
    Gameplay::FollowLatency(world, lentClient);
    SetupKind();
    services.silence.Begin();
}

UIMatchViewController::~UIMatchViewController() {
    handler.reset();
    StopConnectionMonitor();
    if (client) client->Disconnect(true);
}

MatchKind::Rewards UIMatchViewController::CreateRewardHandler() const {
    const ScreenServices& services = screens.services;
    Metagame::CacheCollection& caches = services.caches;
    const Gameplay::RewardedPlayer player{caches.PlayerCache, caches.PlayerInventoryCache, caches.OneTimeOfferCache,
                                          services.configs.TourConfig, services.analytics};
    return kind.rewards(match, tournament.get(), player);
}

void UIMatchViewController::SetupKind() {
    constexpr int32_t BeginnersMatches = 3;
    if (match.ForfeitAllowed) {
        Gameplay::AddForfeitButton(*gameplay, screens.services.basicFactory, world.Contexts());
    }
    if (kind.belongsToTournament) gameplay->HideTrophies();
    if (!kind.isForNothing && screens.services.caches.PlayerCache.TotalMatches() <= BeginnersMatches) {
        world.Contexts().game().CreateEntity()->setECSScoreErrorTutorial(true);
    }
}

void UIMatchViewController::Begin(std::unique_ptr<Gameplay::IGameplayClient> newClient) {
    client = std::move(newClient);
    client->SendReadyForMatch();
    const auto& settings = screens.services.match.configuration.RemoteConfiguration();
    connectionMonitor = &Gameplay::ConnectionMonitor::Create(
        screens.services.engine, *client, BadConnectionPopup(screens.services.wireframe.Window()),
        {settings.GameplayHealthcheckPeriod, settings.MaxGameplayLagToleranceForWifiPopup,
         settings.ConnectionDroppedTriggerCount});
    const int32_t period = settings.GameplayLatencySamplingPeriod;
    client->StartLatencyMonitor(period, [&analytics = screens.services.analytics, period](const auto& samples) {
        analytics.GameplayLatency(samples, period);
    });
}

void UIMatchViewController::StopConnectionMonitor() {
    if (connectionMonitor) connectionMonitor->Object().DestroyNow();
}

void UIMatchViewController::Destroy() {
    if (world.GameLoop()) world.GameLoop()->Object().Destroy();
    if (client) client->StopLatencyMonitor();  // this reports the latencies, so do it before resetting the analytics
    screens.services.analytics.ResetMatchMemory();
    ViewController::Destroy();
}

void UIMatchViewController::Present() { PresentViewController(*gameplay); }

void UIMatchViewController::OnApplicationBackKeyPressed() {
    if (gameplay) gameplay->OnApplicationBackKeyPressed();
}

// Leaves the match. If "restart" is true, for example because the player can't reconnect to the match, restarts the
// game. After a match between friends, ignores "restart" and opens the hub.
void UIMatchViewController::Leave(bool restart) {
    const bool mustRestart = restart && !kind.isForNothing;
    screens.services.silence.End(mustRestart, [this](bool restarts) {
        if (!restarts) kind.goBack(screens);
        if (exit) exit(restarts);
    });
}

void UIMatchViewController::ShowResults(const Gameplay::MatchResults& results) {
    StopConnectionMonitor();  // the match server sends little or nothing from now on
    end =
        &UI::Framework::Of(GetEngine())
             .Create<UIEndMatchViewController>("EndMatchView", screens, kind, match, *client, [this] { Leave(false); });
    end->TView().SetupExpressionHandlers(world.Contexts(), match, screens.services.caches.PlayerCache.PublicId());
    end->SetupResults(results);
    gameplay->OnMatchEnded();
    gameplay->PresentViewController(*end);
}

void UIMatchViewController::ShowTapToContinue() {
    if (end) end->ShowTapToContinue();
}

void UIMatchViewController::ShowEmoji(int32_t playerId, const std::string& emojiId) {
    if (end) end->TView().ShowEmoji(playerId, emojiId);
}

void UIMatchViewController::ShowSpeech(int32_t playerId, const std::string& speechId) {
    if (end) end->TView().ShowSpeech(playerId, speechId);
}

}  // namespace Marrowvale
