#pragma once

#include "metagame/clients/shop/ShopClient.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/cards/widgets/UIItemCardView.h"
#include "screens/cards/widgets/UIUpgradeableAttributeView.h"
#include "screens/shop/ShopScreens.h"
#include "screens/shop/deals/ShopDeals.h"
#include "screens/shop/wallet/PurchasePopup.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/Slider.h"
#include "ui/views/CanvasView.h"
#include "ui/widgets/UIAnimatedButton.h"

namespace Marrowvale {

class UIShopBuyCardView final : public UI::CanvasView {
public:
    Platform::Ref<UIItemCardView> cardCellView;
    Platform::Ref<Platform::Text> cardPrice, cardsToDraw, copiesLabel;
    Platform::Ref<Platform::Slider> copiesBar;
    Platform::Ref<Platform::SceneObject> copies, attributeHolder, cardsHolder, tooltipLayer;
    const Platform::ViewTemplate *upgradableAttributeTemplate = nullptr, *animBuy = nullptr;
    Platform::Ref<Platform::Button> enabledBuyButton, close;
    Platform::Ref<UIAnimatedButton> seeMaxStats;
    Platform::Ref<Platform::SceneObject> disabledBuyButton;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, cardCellView, cardPrice, cardsToDraw, copiesLabel, copiesBar, copies, attributeHolder,
                 cardsHolder, tooltipLayer, upgradableAttributeTemplate, animBuy, enabledBuyButton, close, seeMaxStats,
                 disabledBuyButton, transitionEnter)
};

// The popup that sells copies of a card. The daily deal limits the number of copies, and each copy costs more than the
// previous one.
class UIShopBuyCardViewController final : public PurchasePopup<UIShopBuyCardView> {
public:
    UIShopBuyCardViewController(UIShopBuyCardView& view, UIViewControllerFactory& screens,
                                const ShopBuyCardRequest& request);

private:
    void SetupCard();
    void SetupAttributes();
    void Buy();

    UIViewControllerFactory& screens;
    const ShopBuyCardRequest request;
    const std::unique_ptr<Metagame::ShopClient> shop;
    UIShopCardsInfo deal;
    std::vector<Platform::Ref<UIUpgradeableAttributeView>> attributes;
    Platform::Subscription refresh;
};

}  // namespace Marrowvale
