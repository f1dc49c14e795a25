#pragma once

#include "ui/framework/views/CanvasView.h"
#include "ui/framework/views/ViewController.h"
#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/hub/UIMainHubCamera.h"
#include "ui/screens/shop/wallet/IUIWalletViewController.h"

namespace Marrowvale {

// A new player's road: he chooses who he is and what he is called, and learns to play. The exit leads on to the hub.
// Who comes back goes on where he left off.
struct NewPlayerRequest {
    using Screen = UI::ViewController;
    std::function<void()> exit;
};

class UINewPlayerViewController final : public UI::ViewControllerImplementation<UI::CanvasView> {
public:
    UINewPlayerViewController(UI::CanvasView& view, UIViewControllerFactory& screens, std::function<void()> exit)
        : ViewControllerImplementation(view), screens(screens), services(screens.services), exit(std::move(exit)) {}

    void Present() override;
    void Destroy() override;

private:
    void OpenCourt();
    // The player tries again: there is no way round it.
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
