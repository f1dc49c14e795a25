#pragma once

#include "ui/framework/views/CanvasView.h"
#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/tutorial/PracticeRoom.h"

namespace Marrowvale {

// The player practises on the court that is open, for a minute or until he has enough.
struct TimeTrialRequest {
    using Screen = UI::ViewController;
    std::function<void()> exit;
};

class UITimeTrialViewController final : public UI::ViewControllerImplementation<UI::CanvasView> {
public:
    UITimeTrialViewController(UI::CanvasView& view, UIViewControllerFactory& screens, std::function<void()> exit);

    void Present() override;
    void Destroy() override;

private:
    const ScreenServices& services;
    const PracticeRoom practice;
    Server::GameMatch world;
};

}  // namespace Marrowvale
