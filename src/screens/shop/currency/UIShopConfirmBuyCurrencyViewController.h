#pragma once

#include "metagame/clients/shop/ShopClient.h"
#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/shop/ShopScreens.h"
#include "screens/shop/currency/UIShopCurrencyViewCell.h"
#include "screens/shop/promotions/PriceWatch.h"
#include "screens/shop/wallet/PurchasePopup.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIShopConfirmBuyCurrencyView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Picture> packImage;
    Platform::Ref<Platform::Text> packTitle, packReward, packPrice;
    Platform::Ref<Platform::Button> leftButton, rightButton, buyButton, close;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, packImage, packTitle, packReward, packPrice, leftButton, rightButton, buyButton, close,
                 transitionEnter)
};

class UIShopConfirmBuyCurrencyViewController final : public PurchasePopup<UIShopConfirmBuyCurrencyView> {
public:
    UIShopConfirmBuyCurrencyViewController(UIShopConfirmBuyCurrencyView& view, UIViewControllerFactory& screens,
                                           const ShopConfirmBuyRequest& request);

private:
    void Show(size_t newIndex);
    void Buy();

    UIViewControllerFactory& screens;
    const ShopConfirmBuyRequest request;
    const std::unique_ptr<Metagame::ShopClient> shop;
    std::vector<UIShopCurrencyInfo> packs;  // sorted by size, beginning with the smallest
    size_t index = 0;
    PriceWatch prices;
};

}  // namespace Marrowvale
