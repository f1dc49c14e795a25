#pragma once

#include "court/match/practice/Tutorial.h"
#include "screens/tutorial/LocalMatchFlow.h"
#include "screens/tutorial/LocalMatchServices.h"
#include "screens/tutorial/TutorialScreens.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UITutorialViewController final : public UI::ViewControllerImplementation<UI::CanvasView> {
public:
    UITutorialViewController(UI::CanvasView& view, UIViewControllerFactory& screens, const TutorialRequest& request);

    void Present() override;

private:
    const ScreenServices& services;
    const LocalMatchServices practice;
    LocalMatchFlow matchFlow;  // for the match that follows the lessons
    Gameplay::Tutorial tutorial;
};

}  // namespace Marrowvale
