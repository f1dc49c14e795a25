/*
 * Registers the event screens: the events tab of the hub, the target event's rules and the
 * tournaments. AddEventScreens is the way in and calls the tournament part last. Besides the
 * screens, that part adds a step to the hub's queue of requests, through which the tournament
 * popup can come up without a tap.
 */
#include "ui/screens/events/EventScreens.h"

#include "metagame/caches/CacheCollection.h"
#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/events/UIEventsViewController.h"
#include "ui/screens/events/bullseye/UIBullseyeFaqViewController.h"
#include "ui/screens/events/bullseye/UIBullseyePrizesView.h"
#include "ui/screens/events/tournaments/TournamentWidgets.h"
#include "ui/screens/events/tournaments/UITournamentNoticeViewController.h"
#include "ui/screens/events/tournaments/UITournamentRulesViewController.h"
#include "ui/screens/events/tournaments/UITournamentSignUpViewController.h"
#include "ui/screens/events/tournaments/UITournamentTransitionViewController.h"
#include "ui/screens/events/tournaments/UITournamentTryAgainViewController.h"
#include "ui/screens/events/tournaments/UITournamentViewController.h"
#include "ui/screens/hub/UIMainHubPresentRequestPool.h"
#include "ui/screens/hub/UIMainHubViewController.h"

namespace Marrowvale {

namespace {

// Adds the tournament widgets to the framework's types before the screens that are registered
// below.
void AddTournamentScreens(UIViewControllerFactory& screens) {
    AddTournamentWidgets(UI::Framework::Of(screens.services.engine).Views().types);
    screens.Add<TournamentRequest, UITournamentViewController>("TournamentView");
    screens.Add<TournamentSignUpRequest, UITournamentSignUpViewController>("TournamentSignUpView");
    screens.Add<TournamentRulesRequest, UITournamentRulesViewController>("TournamentRulesView");
    screens.Add<TournamentTryAgainRequest, UITournamentTryAgainViewController>("TournamentTryAgainView");
    screens.Add<TournamentTransitionRequest, UITournamentTransitionViewController>("TournamentTransitionView");
    // Three requests lead to the same controller and view, so what the notice says has to come
    // from the type of the request.
    screens.Add<TournamentNoticeRequest, UITournamentNoticeViewController>("TournamentNoticeView");
    screens.Add<TournamentLockNoticeRequest, UITournamentNoticeViewController>("TournamentNoticeView");
    screens.Add<TournamentEventPopupRequest, UITournamentNoticeViewController>("TournamentNoticeView");
    // The step is a pair: a condition to ask and an action that presents the popup on the hub.
    // Both lambdas hold references, to the services and to the factory, which must live as long as
    // the step can be called.
    screens.services.hubRequests.AddStep(
        UIMainHubTrigger::TournamentEvent,
        {[&services = screens.services] { return ShouldShowTournamentEvent(services); },
         [&screens](UIMainHubViewController& hub) {
             // The popup is recorded as displayed before it is created, not when the player closes
             // it.
             SetTournamentEventDisplayed(screens.services);
             hub.PresentViewController(screens.Create(TournamentEventPopupRequest{hub}));
         }});
}

}  // namespace

void AddEventScreens(UIViewControllerFactory& screens) {
    // These widgets belong to the target event. Its menu cell and prize are declared with the main
    // menu's view.
    screens.AddBehaviours<UIBullseyeMainMenuCell, UIBullseyeMainMenuPrize, UIBullseyePrizesView>();
    screens.Add<HubPageRequest<HubTab::Events>, UIEventsViewController>("EventsView");
    screens.Add<BullseyeFaqRequest, UIBullseyeFaqViewController>("BullseyeFaqView");
    AddTournamentScreens(screens);
}

}  // namespace Marrowvale
