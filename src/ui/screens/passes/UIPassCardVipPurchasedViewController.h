#pragma once

#include "platform/stage/ui/widgets/Button.h"
#include "ui/framework/popup/PopupViewController.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/screens/passes/PassScreens.h"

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
