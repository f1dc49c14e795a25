/*
 * Declares the time trial, a screen that holds its own practice room and the match played in it.
 */
#pragma once

#include "ui/framework/views/CanvasView.h"
#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/tutorial/PracticeRoom.h"
#include "ui/screens/tutorial/TutorialScreens.h"

namespace Marrowvale {

class UITimeTrialViewController final : public UI::ViewControllerImplementation<UI::CanvasView> {
public:
    UITimeTrialViewController(UI::CanvasView& view, UIViewControllerFactory& screens, const TimeTrialRequest& request);

    void Present() override;
    void Destroy() override;

private:
    const ScreenServices& services;
    // Declared before the world, so it is built first and destroyed after it.
    const PracticeRoom practice;
    Server::GameMatch world;
};

}  // namespace Marrowvale
