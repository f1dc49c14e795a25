#include "ui/screens/match/UIMatchViewController.h"

#include "gameplay/hud/ForfeitButton.h"
#include "gameplay/hud/MatchHud.h"
#include "gameplay/hud/UIGameplayViewController.h"
#include "gameplay/hud/connection/LagIcons.h"
#include "match/building/MatchManager.h"
#include "ui/screens/hub/UIMainHubViewController.h"
#include "ui/screens/match/UIEndMatchViewController.h"

namespace Marrowvale {

UIMatchViewController::UIMatchViewController(UI::CanvasView& view, UIViewControllerFactory& screens,
                                             Metagame::UITourInfoHolder tour, const Gameplay::GameRemoteConfig& remoteConfig,
                                             const Metagame::MatchData& match, Gameplay::IGameplayClient& lentClient, Exit exit)
    : ViewControllerImplementation(view),
      screens(screens),
      tour(std::move(tour)),
      match(match),
      exit(std::move(exit)),
      aftermath(screens.services.hubRequests, Preferences::Of(screens.services.engine), *screens.services.caches.Account,
                screens.services.texts) {
    const ScreenServices& services = screens.services;
    Metagame::CacheCollection& caches = services.caches;
    const std::string& publicId = caches.PlayerCache.PublicId();
    world = Gameplay::MatchManager(services.match)
                .CreateClientMatch(remoteConfig, match, lentClient, publicId, waitTimer, services.matchParts);
    handler = std::make_unique<Gameplay::MatchHandler>(Gameplay::MatchHandlerServices{
        .world = world,
        .publicId = publicId,
        .client = lentClient,
        .wireframe = services.wireframe,
        .connections = services.wireframe.connectionHandler,
        .screen = *this,
        .aftermath = aftermath,
        .monitor = monitor,
        .analytics = services.analytics,
        .waitTimer = waitTimer,
        .coroutines = Platform::CoroutineUtil(view),
        .cleanup = [] {},  // all of it ends with this screen
        .exit = [this](bool restart) { Leave(restart); },
        .cancel = [this] { ReturnToHub(); },
    });
    gameplay = &Gameplay::ScreenOf(world.Contexts());
    gameplay->SetMatchHandler(handler.get());
    Gameplay::FollowLatency(world, lentClient);
    if (match.ForfeitAllowed) Gameplay::AddForfeitButton(*gameplay, services.basicFactory, world.Contexts());
    gameplay->SetRewardHandler(std::make_unique<Gameplay::TourMatchRewardHandler>(
        match, Gameplay::RewardedPlayer{caches.PlayerCache, caches.PlayerInventoryCache, caches.OneTimeOfferCache,
                                        services.configs.TourConfig, services.analytics}));
}

UIMatchViewController::~UIMatchViewController() {
    handler.reset();
    if (client) client->Disconnect(true);
}

void UIMatchViewController::Destroy() {
    if (world.GameLoop()) world.GameLoop()->Object().Destroy();
    ViewController::Destroy();
}

void UIMatchViewController::Present() {
    PresentViewController(*gameplay);
}

void UIMatchViewController::OnApplicationBackKeyPressed() {
    if (gameplay) gameplay->OnApplicationBackKeyPressed();
}

void UIMatchViewController::Leave(bool restart) {
    if (restart) return exit(true);
    ReturnToHub();
}

void UIMatchViewController::ReturnToHub() {
    UI::SceneWireframe& wireframe = screens.services.wireframe;
    wireframe.PresentLoadingView("main_menu");
    wireframe.PresentViewController(screens.Create(MainHubRequest()));
}

void UIMatchViewController::ShowResults(const Gameplay::MatchResults& results) {
    end = &UI::Framework::Of(GetEngine())
               .Create<UIEndMatchViewController>("EndMatchView", screens, tour, match, results, *client, [this] { ReturnToHub(); });
    gameplay->OnMatchEnded();
    gameplay->PresentViewController(*end);
}

void UIMatchViewController::ShowTapToContinue() {
    if (end) end->ShowTapToContinue();
}

void UIMatchViewController::ShowEmoji(int32_t playerId, const std::string& emojiId) {
    if (end) end->ShowEmoji(playerId, emojiId);
}

void UIMatchViewController::ShowSpeech(int32_t playerId, const std::string& speechId) {
    if (end) end->ShowSpeech(playerId, speechId);
}

}  // namespace Marrowvale
