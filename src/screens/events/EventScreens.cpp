#include "screens/events/EventScreens.h"

#include "metagame/caches/CacheCollection.h"
#include "platform/scene/WhileAlive.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/events/UIEventsViewController.h"
#include "screens/events/bullseye/UIBullseyeBuyTicketPopupController.h"
#include "screens/events/bullseye/UIBullseyeFaqViewController.h"
#include "screens/events/bullseye/UIBullseyeNoticeViewController.h"
#include "screens/events/bullseye/UIBullseyePrizeViewController.h"
#include "screens/events/tournaments/TournamentWidgets.h"
#include "screens/events/tournaments/UITournamentDeckSelectionViewController.h"
#include "screens/events/tournaments/UITournamentNoticeViewController.h"
#include "screens/events/tournaments/UITournamentRulesViewController.h"
#include "screens/events/tournaments/UITournamentScorecardHolderViewController.h"
#include "screens/events/tournaments/UITournamentSignUpViewController.h"
#include "screens/events/tournaments/UITournamentTransitionViewController.h"
#include "screens/events/tournaments/UITournamentTryAgainViewController.h"
#include "screens/events/tournaments/UITournamentViewController.h"
#include "screens/hub/HubConditions.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/people/profile/UIProfileHubViewController.h"
#include "screens/people/profile/UIProfileViewController.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

namespace {

UI::ViewController& CreateTournamentProfile(UIViewControllerFactory& screens, const TournamentProfileRequest& request) {
    const ScreenServices& services = screens.services;
    const auto tournament = services.caches.TournamentCache.SignedTournament();
    const std::string id = request.publicId.empty() ? services.caches.PlayerCache.PublicId() : request.publicId;
    auto& framework = UI::Framework::Of(services.engine);
    auto& hub = framework.Create<UIProfileHubViewController>("ProfilePopupHubView", request.hub, 0);
    hub.SetCloseCallback([&hub] { hub.Close(); });
    const auto fail = Platform::WhileAlive(&hub, [&hub, &screens] {
        hub.Close();
        screens.services.wireframe.ShowMessage(screens.Say("match_history_profile_fetch_error"));
    });
    if (tournament) {
        hub.AddTab(framework.Create<UITournamentScorecardHolderViewController>("TournamentScorecardHolderView", screens,
                                                                               tournament, id, fail),
                   screens.Say("tournaments_scorecard"));
    }
    const int32_t cap =
        tournament && tournament->League ? services.configs.EventsConfig.GetCapLevel(tournament->League->Type) : 0;
    hub.AddTab(framework.Create<UIProfileViewController>("ProfileView", screens, hub, id, cap),
               screens.Say("profile_label"));
    return hub;
}

void AddTournamentScreens(UIViewControllerFactory& screens) {
    AddTournamentWidgets(UI::Framework::Of(screens.services.engine).Views().types);
    screens.Add<TournamentRequest, UITournamentViewController>("TournamentView");
    screens.Add<TournamentSignUpRequest, UITournamentSignUpViewController>("TournamentSignUpView");
    screens.Add<TournamentDeckRequest, UITournamentDeckSelectionViewController>("TournamentDeckSelectionView");
    screens.Add<TournamentProfileRequest>(CreateTournamentProfile);
    screens.Add<TournamentRulesRequest, UITournamentRulesViewController>("TournamentRulesView");
    screens.Add<TournamentTryAgainRequest, UITournamentTryAgainViewController>("TournamentTryAgainView");
    screens.Add<TournamentTransitionRequest, UITournamentTransitionViewController>("TournamentTransitionView");
    screens.Add<TournamentNoticeRequest, UITournamentNoticeViewController>("TournamentNoticeView");
    screens.Add<TournamentLockNoticeRequest, UITournamentNoticeViewController>("TournamentNoticeView");
    screens.Add<TournamentEventPopupRequest, UITournamentNoticeViewController>("TournamentNoticeView");
    auto& caches = screens.services.caches;
    auto& requests = screens.services.hubRequests;
    requests.AddStep(
        UIMainHubTrigger::TournamentTransition, [&caches] { return caches.TournamentCache.HasPendingTransition(); },
        &UIMainHubPresenter::PresentTournamentTransition);
    requests.AddStep(
        UIMainHubTrigger::TournamentNotice, [&caches] { return HubConditions::ShouldShowTournamentNotice(caches); },
        &UIMainHubPresenter::PresentTournamentNotice, [&caches] { caches.TournamentCache.MarkSeen(); });
    requests.AddStep(UIMainHubTrigger::TournamentEvent,
                     {[&services = screens.services] { return ShouldShowTournamentEvent(services); },
                      [&screens](UIMainHubViewController& hub) {
                          SetTournamentEventDisplayed(screens.services);
                          hub.PresentViewController(screens.Create(TournamentEventPopupRequest{hub}));
                      }});
}

void AddBullseyeScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UIBullseyeMainMenuCell, UIBullseyeMainMenuPrize, UIBullseyePrizesView, UIBullseyePrizeCell>();
    screens.Add<BullseyeFaqRequest, UIBullseyeFaqViewController>("BullseyeFaqView");
    screens.Add<BullseyePrizesRequest, UIBullseyePrizeViewController>("BullseyePrizeView");
    screens.Add<BullseyeTicketsRequest, UIBullseyeBuyTicketPopupController>("BullseyeBuyTicketPopup");
    screens.Add<BullseyeNoticeRequest, UIBullseyeNoticeViewController>("BullseyeNoticeView");
    screens.Add<BullseyeLockNoticeRequest, UIBullseyeNoticeViewController>("BullseyeNoticeView");
    screens.Add<BullseyeWelcomeRequest, UIBullseyeNoticeViewController>("BullseyeNoticeView");
    auto& caches = screens.services.caches;
    screens.services.hubRequests.AddStep(
        UIMainHubTrigger::BullseyeNotice, [&caches] { return HubConditions::ShouldShowBullseyeNotice(caches); },
        &UIMainHubPresenter::PresentBullseyeNotice, [&caches] { caches.BullseyeCache.MarkSeen(); });
    screens.services.hubRequests.AddStep(UIMainHubTrigger::BullseyeIntro,
                                         {[&services = screens.services] { return ShouldShowBullseyeEvent(services); },
                                          [&screens](UIMainHubViewController& hub) {
                                              SetBullseyeEventDisplayed(screens.services);
                                              hub.PresentViewController(screens.Create(BullseyeWelcomeRequest{hub}));
                                          }});
}

}  // namespace

void AddEventScreens(UIViewControllerFactory& screens) {
    screens.Add<HubPageRequest<HubTab::Events>, UIEventsViewController>("EventsView");
    AddBullseyeScreens(screens);
    AddTournamentScreens(screens);
}

}  // namespace Marrowvale
