/*
 * Runs the tutorial on the match view. The tutorial gets its worlds and matches from the practice
 * room, presents its screens through this controller, and hands each match it has built to the
 * leader. A helper template registers screens that live on the match view.
 */
#include "ui/screens/tutorial/UITutorialViewController.h"

#include "ui/framework/wireframe/UITennisSceneWireframe.h"
#include "ui/screens/ScreenPackages.h"
#include "ui/screens/tutorial/UINewPlayerViewController.h"
#include "ui/screens/tutorial/UITimeTrialViewController.h"

namespace Marrowvale {

// The tutorial comes last because its arguments already use the practice room and call the leader
// for its match parts.
UITutorialViewController::UITutorialViewController(UI::CanvasView& view, UIViewControllerFactory& screens,
                                                   std::function<void()> exit)
    : ViewControllerImplementation(view),
      services(screens.services),
      practice(services),
      leader(*this, screens, std::move(exit)),
      tutorial({.practice = practice.Worlds,
                .matches = practice.Matches,
                .present = [this](UI::ViewController& screen) { PresentViewController(screen); },
                .coroutines = Platform::CoroutineUtil(view),
                .matchParts = leader.MatchParts(),
                .onMatchBuilt = [this](Gameplay::LocalMatch& match) { leader.Lead(match); }}) {}

void UITutorialViewController::Present() {
    // Begins before the loading screen is dismissed, so the first steps of the setup happen behind
    // it.
    tutorial.Begin();
    services.wireframe.DismissLoading("loading");
}

namespace {

// Works for any request with an exit that the controller's constructor accepts as its last
// argument.
template <class Controller, class Request>
void AddMatchScreen(UIViewControllerFactory& screens) {
    // Only the exit is passed on, not the whole request. The caller gets a plain ViewController,
    // whichever controller was made.
    screens.Add<Request>([](auto& factory, const Request& request) -> UI::ViewController& {
        return UI::Framework::Of(factory.services.engine)
            .template Create<Controller>("MatchView", factory, request.exit);
    });
}

}  // namespace

void AddTutorialScreens(UIViewControllerFactory& screens) {
    AddMatchScreen<UITutorialViewController, TutorialRequest>(screens);
    AddMatchScreen<UITimeTrialViewController, TimeTrialRequest>(screens);
    AddMatchScreen<UINewPlayerViewController, NewPlayerRequest>(screens);
}

}  // namespace Marrowvale
