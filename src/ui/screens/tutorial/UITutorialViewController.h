#pragma once

#include "match/client/practice/Tutorial.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/screens/tutorial/LocalMatchLeader.h"
#include "ui/screens/tutorial/PracticeRoom.h"

namespace Marrowvale {

// The first lessons on the court that is open, and the match at their end. Who comes back goes on where he left off.
struct TutorialRequest {
    using Screen = UI::ViewController;
    std::function<void()> exit;
};

class UITutorialViewController final : public UI::ViewControllerImplementation<UI::CanvasView> {
public:
    UITutorialViewController(UI::CanvasView& view, UIViewControllerFactory& screens, std::function<void()> exit);

    void Present() override;

private:
    const ScreenServices& services;
    const PracticeRoom practice;
    LocalMatchLeader leader;  // through the match at the end
    Gameplay::Tutorial tutorial;
};

}  // namespace Marrowvale
