#pragma once

#include "screens/UIViewControllerFactory.h"
#include "screens/hub/UIMainHubCamera.h"
#include "screens/shop/wallet/IUIWalletViewController.h"
#include "screens/tutorial/TutorialScreens.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UINewPlayerViewController final : public UI::ViewControllerImplementation<UI::CanvasView> {
public:
    UINewPlayerViewController(UI::CanvasView& view, UIViewControllerFactory& screens, const NewPlayerRequest& request)
        : ViewControllerImplementation(view), screens(screens), services(screens.services), exit(request.exit) {}

    void Present() override;
    void Destroy() override;

private:
    void OpenCourt();
    // Opens a popup whose only choice is to try again, because new players can't continue without a court.
    void ExplainMissingCourt();
    void Begin();
    void ChooseName();
    void Learn();

    UIViewControllerFactory& screens;
    const ScreenServices& services;
    const std::function<void()> exit;
    NullWalletViewController wallet;
    Platform::Ref<UIMainHubCamera> camera;
};

}  // namespace Marrowvale
