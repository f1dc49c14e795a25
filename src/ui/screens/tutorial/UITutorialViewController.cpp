#include "ui/screens/tutorial/UITutorialViewController.h"

#include "gameplay/hud/MatchHud.h"
#include "gameplay/hud/UIGameplayViewController.h"
#include "match/client/results/MatchRewardHandlers.h"
#include "ui/screens/ScreenPackages.h"
#include "ui/screens/match/UIEndMatchViewController.h"
#include "ui/screens/tutorial/UINewPlayerViewController.h"
#include "ui/screens/tutorial/UITimeTrialViewController.h"

namespace Marrowvale {

UITutorialViewController::UITutorialViewController(UI::CanvasView& view, UIViewControllerFactory& screens,
                                                   std::function<void()> exit)
    : ViewControllerImplementation(view),
      screens(screens),
      services(screens.services),
      exit(std::move(exit)),
      practice(services),
      matches({.match = services.match,
               .player = services.caches.PlayerCache,
               .inventory = services.caches.PlayerInventoryCache,
               .texts = services.texts,
               .finishStep = [&client = *practice.Tutorials](const std::string& tutorial, int32_t step, auto success) {
                   client.FinishTutorialStepWithReply(tutorial, step, std::move(success));
               }}),
      events(view, services.analytics),
      tutorial({.practice = practice.Worlds,
                .matches = matches,
                .present = [this](UI::ViewController& screen) { PresentViewController(screen); },
                .coroutines = Platform::CoroutineUtil(view),
                .matchParts = events.AddTo(services.matchParts),
                .onMatchBuilt = [this](Gameplay::LocalMatch& newMatch) { LeadMatch(newMatch); }}) {}

void UITutorialViewController::Present() {
    tutorial.Begin();
    services.wireframe.DismissLoading("loading");
}

void UITutorialViewController::LeadMatch(Gameplay::LocalMatch& newMatch) {
    match = &newMatch;
    gameplay = &Gameplay::ScreenOf(match->World().Contexts());
    handler = std::make_unique<Gameplay::OnboardMatchHandler>(
        Gameplay::OnboardMatchHandler::Services{.world = match->World(),
                                                .client = match->Client(),
                                                .wireframe = services.wireframe,
                                                .screen = *this,
                                                .monitor = events.Monitor(),
                                                .coroutines = Platform::CoroutineUtil(TView()),
                                                .cleanup = [] {}});  // all of it ends with this screen
    gameplay->SetMatchHandler(handler.get());
    auto& caches = services.caches;
    gameplay->SetRewardHandler(std::make_unique<Gameplay::OnboardShortMatchRewardHandler>(
        Gameplay::RewardedPlayer{caches.PlayerCache, caches.PlayerInventoryCache, caches.OneTimeOfferCache,
                                 services.configs.TourConfig, services.analytics}));
    PresentViewController(*gameplay);
}

void UITutorialViewController::ShowResults(const Gameplay::MatchResults& results) {
    end = &UI::Framework::Of(GetEngine())
               .Create<UIEndMatchViewController>("EndMatchView", screens, MatchVariant::Tour, match->Data().MatchData(),
                                                 match->Client(), exit);
    end->SetupResults(results);
    gameplay->OnMatchEnded();
    gameplay->PresentViewController(*end);
}

void UITutorialViewController::ShowTapToContinue() {
    if (end) end->ShowTapToContinue();
}

namespace {

template <class Controller, class Request>
void AddMatchScreen(UIViewControllerFactory& screens) {
    screens.Add<Request>([](auto& factory, const Request& request) -> UI::ViewController& {
        return UI::Framework::Of(factory.services.engine).template Create<Controller>("MatchView", factory, request.exit);
    });
}

}  // namespace

void AddTutorialScreens(UIViewControllerFactory& screens) {
    AddMatchScreen<UITutorialViewController, TutorialRequest>(screens);
    AddMatchScreen<UITimeTrialViewController, TimeTrialRequest>(screens);
    AddMatchScreen<UINewPlayerViewController, NewPlayerRequest>(screens);
}

}  // namespace Marrowvale
