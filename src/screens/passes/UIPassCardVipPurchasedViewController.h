#pragma once

#include "screens/passes/PassScreens.h"
#include "stage/ui/widgets/Button.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIPassCardVipPurchasedView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Button> close, openPass;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, close, openPass, transitionEnter)
};

class UIPassCardVipPurchasedViewController final : public UI::PopupViewController<UIPassCardVipPurchasedView> {
public:
    UIPassCardVipPurchasedViewController(UIPassCardVipPurchasedView& view, const PassCardVipPurchasedRequest& request)
        : PopupViewController(view) {
        Subscribe(view.close->onClick, [this] { Back(); });
        Subscribe(view.openPass->onClick, [this, openPass = request.openPass] { Leave(openPass); });
    }
};

}  // namespace Marrowvale
