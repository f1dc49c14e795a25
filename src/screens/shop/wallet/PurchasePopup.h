#pragma once

#include "screens/hub/ISelling.h"
#include "screens/shop/wallet/IUIWalletViewController.h"
#include "ui/popup/PopupViewController.h"

namespace Marrowvale {

// The base class of popups in which players pay for something. While such a popup is open, the wallet is visible above
// it.
template <class T>
class PurchasePopup : public UI::PopupViewController<T>, public ISelling {
public:
    // The wallet must outlive this popup. It can be null.
    PurchasePopup(T& view, IUIWalletViewController* wallet) : UI::PopupViewController<T>(view), purse(wallet) {}

    void Present() override {
        if (purse) purse->AddStaticOnView(this->GetView());
        UI::PopupViewController<T>::Present();
    }
    void Dismiss() override {
        if (purse) purse->RemoveFromView(this->GetView());
    }

private:
    IUIWalletViewController* const purse;
};

}  // namespace Marrowvale
