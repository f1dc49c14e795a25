#pragma once

#include "platform/data/Fields.h"
#include "screens/account/AccountScreens.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIAccountSyncPopupView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::Text> title, mainMessage, subMessage;
    Platform::Ref<Platform::Button> confirm, cancel, close;

    FIELDS_AFTER(CanvasView, transitionEnter, title, mainMessage, subMessage, confirm, cancel, close)
};

// The popup for a player whose account on a platform, such as Google, is linked to another game account. It asks
// whether to switch to that game account.
class UIAccountSyncPopupViewController final : public UI::PopupViewController<UIAccountSyncPopupView> {
public:
    UIAccountSyncPopupViewController(UIAccountSyncPopupView& view, UIViewControllerFactory& screens,
                                     const AccountSyncRequest& request);

    void Back() override { Leave(cancel); }

private:
    const std::function<void()> cancel;
};

}  // namespace Marrowvale
