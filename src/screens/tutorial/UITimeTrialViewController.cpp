#include "screens/tutorial/UITimeTrialViewController.h"

#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

UITimeTrialViewController::UITimeTrialViewController(UI::CanvasView& view, UIViewControllerFactory& screens,
                                                     const TimeTrialRequest& request)
    : ViewControllerImplementation(view),
      services(screens.services),
      practice(services),
      world(practice.Worlds.CreatePracticeTimeTrial(request.exit)) {}

void UITimeTrialViewController::Present() {
    PresentViewController(Gameplay::PracticeScreenOf(world.Contexts()));
    world.Start();
}

void UITimeTrialViewController::Destroy() {
    world.Destroy();
    ViewController::Destroy();
}

}  // namespace Marrowvale
