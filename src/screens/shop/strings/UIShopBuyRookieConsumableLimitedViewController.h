#pragma once

#include "screens/shop/ShopScreens.h"
#include "screens/shop/promotions/PriceWatch.h"
#include "screens/shop/strings/StringBadges.h"
#include "screens/shop/strings/StringPurchase.h"
#include "screens/shop/wallet/PurchasePopup.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIShopBuyRookieConsumableLimitedView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> stringName, packQuantity, packPrice;
    Platform::Ref<Platform::Button> buyButton, close;
    StringBadges badges;
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::SceneObject> cardsHolder;
    const Platform::ViewTemplate* cardsAnimation = nullptr;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        CanvasView::Describe(self, visit);
        visit("image", self.image);
        visit("stringName", self.stringName);
        visit("packQuantity", self.packQuantity);
        visit("packPrice", self.packPrice);
        visit("buyButton", self.buyButton);
        visit("close", self.close);
        StringBadges::Describe(self.badges, visit);
        visit("transitionEnter", self.transitionEnter);
        visit("cardsHolder", self.cardsHolder);
        visit("cardsAnimation", self.cardsAnimation);
    }
};

// The popup that sells a pack of the rookie string, the racket string that new players start with. The popup closes
// after the purchase.
class UIShopBuyRookieConsumableLimitedViewController final : public PurchasePopup<UIShopBuyRookieConsumableLimitedView>,
                                                             public IShopConsumableBuy {
public:
    UIShopBuyRookieConsumableLimitedViewController(UIShopBuyRookieConsumableLimitedView& view,
                                                   UIViewControllerFactory& screens,
                                                   const ShopBuyRookieConsumableRequest& request);

    IUIWalletViewController& GetCurrencyAnimator() override { return request.wallet; }
    UI::ViewController& GetViewController() override { return *this; }
    // Disables the purchase button if the player has enough rookie strings now.
    void UpdateInformation(int32_t copiesAdded, int32_t copiesOwned, bool isConsumable) override;

private:
    void ShowPrice();
    void Buy();
    void PlayBuyAnimation();

    UIViewControllerFactory& screens;
    const ShopBuyRookieConsumableRequest request;
    UIShopConsumableInfo pack;
    PriceWatch prices;
    bool isBought = false;
};

}  // namespace Marrowvale
