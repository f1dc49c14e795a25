#pragma once

#include "metagame/clients/shop/ShopClient.h"
#include "platform/data/Fields.h"
#include "screens/settings/SettingsScreens.h"
#include "screens/shop/wallet/IUIWalletViewController.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/TextField.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIExchangeCdkeyView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::TextField> input;
    Platform::Ref<Platform::Button> exchangedButton, close;
    Platform::Ref<Platform::SceneObject> loading;

    // Shows whether a code is being checked. The button is disabled during the check, and also while the text field is
    // empty.
    void SetLoading(bool isLoading);

    FIELDS_AFTER(CanvasView, transitionEnter, input, exchangedButton, close, loading)
};

// The popup that redeems a gift code and shows what the player gets for it.
class UIExchangeCdkeyViewController final : public UI::PopupViewController<UIExchangeCdkeyView> {
public:
    UIExchangeCdkeyViewController(UIExchangeCdkeyView& view, UIViewControllerFactory& screens,
                                  const ExchangeCdkeyRequest& request);

    void Present() override;
    void Dismiss() override { wallet.RemoveFromView(GetView()); }

private:
    void ExChangeClick();
    void ClaimRewardAnimation(const Metagame::PackRewardInfo& reward);

    UIViewControllerFactory& screens;
    IUIWalletViewController& wallet;
    const std::unique_ptr<Metagame::ShopClient> shop;
};

}  // namespace Marrowvale
