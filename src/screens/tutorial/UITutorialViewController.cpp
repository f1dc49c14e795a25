#include "screens/tutorial/UITutorialViewController.h"

#include "metagame/analytics/IAppAnalytics.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

UITutorialViewController::UITutorialViewController(UI::CanvasView& view, UIViewControllerFactory& screens,
                                                   const TutorialRequest& request)
    : ViewControllerImplementation(view),
      services(screens.services),
      practice(services),
      matchFlow(*this, screens,
                [&analytics = screens.services.analytics, exit = request.exit] {
                    analytics.TutorialCompleted();
                    exit();
                }),
      tutorial({.practice = practice.Worlds,
                .matches = practice.Matches,
                .present = [this](UI::ViewController& screen) { PresentViewController(screen); },
                .coroutines = Platform::CoroutineUtil(view),
                .matchParts = matchFlow.MatchParts(),
                .onMatchBuilt = [this](Gameplay::LocalMatch& match) { matchFlow.Start(match); }}) {}

void UITutorialViewController::Present() {
    // If a developer repeats the finished tutorial, start with its first lessons, which teach the strokes.
    const bool isRepeated = practice.Tutorials->FinishedOnboarding();
    tutorial.Begin(isRepeated ? std::optional(Gameplay::OnboardingStart::Strokes) : std::nullopt);
}

}  // namespace Marrowvale
