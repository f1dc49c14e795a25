#pragma once

#include "metagame/clients/shop/ShopClient.h"
#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/shop/currency/UIShopCurrencyViewCell.h"
#include "screens/shop/promotions/PriceWatch.h"
#include "screens/shop/wallet/PurchasePopup.h"
#include "screens/shop/wallet/WalletScreens.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIGemsPromotionView final : public UI::CanvasView {
public:
    std::vector<Platform::Ref<UIShopCurrencyViewCell>> cell;
    Platform::Ref<Platform::Picture> promotionImage;
    Platform::Ref<Platform::Text> message, goShopText;
    Platform::Ref<Platform::Button> close, goShop;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, cell, promotionImage, message, close, goShop, goShopText, transitionEnter)
};

class UIGemsPromotionViewController final : public PurchasePopup<UIGemsPromotionView> {
public:
    UIGemsPromotionViewController(UIGemsPromotionView& view, UIViewControllerFactory& screens,
                                  const GemsPromotionRequest& request);

    void Back() override { Leave(request.onEnd); }

private:
    std::vector<UIShopCurrencyInfo> GetCellsInfo() const;
    Analytics::CurrencyOffer DescribeOffer() const;
    void ShowOffers();
    void CellUsed(const UIShopCurrencyInfo& offer, const UIShopCurrencyViewCell& cell);

    UIViewControllerFactory& screens;
    const GemsPromotionRequest request;
    const std::unique_ptr<Metagame::ShopClient> shop;
    Platform::Subscription waiting;
    PriceWatch prices;
};

}  // namespace Marrowvale
