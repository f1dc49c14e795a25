#include "screens/tutorial/TutorialScreens.h"

#include "screens/UIViewControllerFactory.h"
#include "screens/tutorial/UICharacterSelectTutorialViewController.h"
#include "screens/tutorial/UINewPlayerViewController.h"
#include "screens/tutorial/UITimeTrialViewController.h"
#include "screens/tutorial/UITutorialOverlayViewController.h"
#include "screens/tutorial/UITutorialViewController.h"

namespace Marrowvale {

void AddTutorialScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UICharacterSelectCell>();
    screens.Add<NewPlayerRequest, UINewPlayerViewController>("MatchView");
    screens.Add<CharacterSelectRequest, UICharacterSelectTutorialViewController>("OnboardingCharacterSelect");
    screens.Add<TutorialRequest, UITutorialViewController>("MatchView");
    screens.Add<TimeTrialRequest, UITimeTrialViewController>("MatchView");
    screens.Add<TutorialOverlayRequest>([](auto& factory, const auto&) -> UITutorialOverlayViewController& {
        return UI::Framework::Of(factory.services.engine)
            .template Create<UITutorialOverlayViewController>("TutorialOverlayView");
    });
}

}  // namespace Marrowvale
