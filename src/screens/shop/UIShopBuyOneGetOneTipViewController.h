#pragma once

#include "platform/data/Fields.h"
#include "screens/shop/ShopScreens.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIShopBuyOneGetOneTipView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Text> titleText, contentText;
    Platform::Ref<Platform::SceneObject> cionsBg, GemsBg;
    Platform::Ref<Platform::Button> close;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, titleText, contentText, cionsBg, GemsBg, close, transitionEnter)
};

class UIShopBuyOneGetOneTipViewController final : public UI::PopupViewController<UIShopBuyOneGetOneTipView> {
public:
    UIShopBuyOneGetOneTipViewController(UIShopBuyOneGetOneTipView& view, const ShopBuyOneGetOneTipRequest& request)
        : PopupViewController(view) {
        view.titleText->SetText(request.title);
        view.contentText->SetText(request.text);
        view.cionsBg->SetActive(!request.isGems);
        view.GemsBg->SetActive(request.isGems);
        Subscribe(view.close->onClick, [this] { Back(); });
    }
};

}  // namespace Marrowvale
