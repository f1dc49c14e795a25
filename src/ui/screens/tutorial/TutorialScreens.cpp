/*
 * Registers the tutorial's screens with the factory, each under the type of request that opens it.
 * Most are named together with a view, and several share the match view; the overlay is instead
 * created by a function of its own.
 */
#include "ui/screens/tutorial/TutorialScreens.h"

#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/tutorial/UICharacterSelectTutorialViewController.h"
#include "ui/screens/tutorial/UINewPlayerViewController.h"
#include "ui/screens/tutorial/UITimeTrialViewController.h"
#include "ui/screens/tutorial/UITutorialOverlayViewController.h"
#include "ui/screens/tutorial/UITutorialViewController.h"

namespace Marrowvale {

void AddTutorialScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UICharacterSelectCell>();
    screens.Add<NewPlayerRequest, UINewPlayerViewController>("MatchView");
    screens.Add<CharacterSelectRequest, UICharacterSelectTutorialViewController>("OnboardingCharacterSelect");
    screens.Add<TutorialRequest, UITutorialViewController>("MatchView");
    screens.Add<TimeTrialRequest, UITimeTrialViewController>("MatchView");
    // The request carries nothing the overlay needs, so it is ignored. The return type is the
    // concrete controller, which gives the caller its highlighting methods without a cast.
    screens.Add<TutorialOverlayRequest>([](auto& factory, const auto&) -> UITutorialOverlayViewController& {
        return UI::Framework::Of(factory.services.engine)
            .template Create<UITutorialOverlayViewController>("TutorialOverlayView");
    });
}

}  // namespace Marrowvale
