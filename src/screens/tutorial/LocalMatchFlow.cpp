#include "screens/tutorial/LocalMatchFlow.h"

#include "court/hud/MatchHud.h"
#include "court/hud/UIGameplayViewController.h"
#include "court/match/results/MatchRewardHandlers.h"
#include "metagame/caches/CacheCollection.h"
#include "screens/matches/UIEndMatchViewController.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

LocalMatchFlow::LocalMatchFlow(UI::ViewController& root, UIViewControllerFactory& screens, std::function<void()> exit)
    : root(root), screens(screens), exit(std::move(exit)), events(root.GetView(), screens.services.analytics) {}

void LocalMatchFlow::Start(Gameplay::LocalMatch& newMatch, UI::Loading loading) {
    match = &newMatch;
    gameplay = &Gameplay::ScreenOf(match->World().Contexts());
    handler = std::make_unique<Gameplay::OnboardMatchHandler>(
        Gameplay::OnboardMatchHandler::Services{.world = match->World(),
                                                .client = match->Client(),
                                                .loading = std::move(loading),
                                                .screen = *this,
                                                .monitor = events.Monitor(),
                                                .coroutines = Platform::CoroutineUtil(root.GetView()),
                                                .cleanup = [] {}});  // all of this is destroyed with the root screen
    gameplay->SetMatchHandler(handler.get());
    auto& caches = screens.services.caches;
    const Gameplay::RewardedPlayer player{caches.PlayerCache, caches.PlayerInventoryCache, caches.OneTimeOfferCache,
                                          screens.services.configs.TourConfig, screens.services.analytics};
    if (match->Config().IsShortMatch) {
        gameplay->SetRewardHandler(std::make_unique<Gameplay::OnboardShortMatchRewardHandler>(player));
    } else {
        gameplay->SetRewardHandler(std::make_unique<Gameplay::OnboardFullMatchRewardHandler>(player));
    }
    TellAnalytics();
    root.PresentViewController(*gameplay);
}

void LocalMatchFlow::TellAnalytics() const {
    constexpr int32_t StageOfShortMatch = 1;
    const std::string& publicId = screens.services.caches.PlayerCache.PublicId();
    Metagame::MatchData data = match->Data().MatchData();
    const Gameplay::PlayerProfile &player = data.GetPlayerGameplayProfile(publicId),
                                  &opponent = data.GetOpponentGameplayProfile(publicId);
    const int32_t tour = screens.services.configs.TourConfig.GetTourById(data.TourId).TourNumber;
    Analytics::IAppAnalytics& analytics = screens.services.analytics;
    analytics.SetMatchMemory(tour, data.MatchId, "", player->PlayerId, opponent->PlayerId);
    if (match->Config().IsShortMatch) {
        analytics.SetOnboardMemory(StageOfShortMatch);
    } else {
        analytics.TutorialStartMatch(tour, data.MatchId, player, opponent);
    }
}

void LocalMatchFlow::ShowResults(const Gameplay::MatchResults& results) {
    end = &UI::Framework::Of(root.GetEngine())
               .Create<UIEndMatchViewController>("EndMatchView", screens, LessonMatch, match->Data().MatchData(),
                                                 match->Client(), [this] { Leave(); });
    end->SetupOnboardingResults(results);
    gameplay->OnMatchEnded();
    gameplay->PresentViewController(*end);
}

void LocalMatchFlow::ShowTapToContinue() {
    if (end) end->ShowTapToContinue();
}

void LocalMatchFlow::Leave() const {
    screens.services.analytics.ResetMatchMemory();
    exit();
}

}  // namespace Marrowvale
