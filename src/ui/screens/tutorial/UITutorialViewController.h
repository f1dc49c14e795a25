/*
 * Declares the controller that keeps a tutorial running for as long as its screen lives.
 */
#pragma once

#include "match/client/practice/Tutorial.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/screens/tutorial/LocalMatchLeader.h"
#include "ui/screens/tutorial/PracticeRoom.h"
#include "ui/screens/tutorial/TutorialScreens.h"

namespace Marrowvale {

class UITutorialViewController final : public UI::ViewControllerImplementation<UI::CanvasView> {
public:
    UITutorialViewController(UI::CanvasView& view, UIViewControllerFactory& screens, const TutorialRequest& request);

    void Present() override;

private:
    const ScreenServices& services;
    // The order of these three is needed: the leader and the tutorial are built after the room,
    // and the tutorial, which uses both, is destroyed first.
    const PracticeRoom practice;
    LocalMatchLeader leader;  // through the match at the end
    Gameplay::Tutorial tutorial;
};

}  // namespace Marrowvale
