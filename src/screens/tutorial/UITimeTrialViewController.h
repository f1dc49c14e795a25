#pragma once

#include "screens/UIViewControllerFactory.h"
#include "screens/tutorial/LocalMatchServices.h"
#include "screens/tutorial/TutorialScreens.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UITimeTrialViewController final : public UI::ViewControllerImplementation<UI::CanvasView> {
public:
    UITimeTrialViewController(UI::CanvasView& view, UIViewControllerFactory& screens, const TimeTrialRequest& request);

    void Present() override;
    void Destroy() override;

private:
    const ScreenServices& services;
    const LocalMatchServices practice;
    Server::GameMatch world;
};

}  // namespace Marrowvale
