#pragma once

#include <functional>

#include "platform/data/Fields.h"
#include "screens/cards/widgets/UIItemCardView.h"
#include "screens/shop/deals/ShopDeals.h"
#include "screens/shop/strings/StringBadges.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"

namespace Marrowvale {

// The cell of a daily deal. It's greyed out once the player has bought as many copies as the deal allows.
class UIShopDealCardsViewCell : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Button> cellButton;
    Platform::Ref<Platform::SceneObject> enabledButton, disabledButton, disabledOverlay;
    Platform::Ref<UIFxActionPlayer> transition;

    virtual void Setup(const ScreenServices& services, const UIShopCardsInfo& info);
    void SetupCallback(std::function<void()> callback);

    FIELDS(cellButton, enabledButton, disabledButton, disabledOverlay, transition)

private:
    Platform::Subscription taps;
};

class UIShopGiftCardsViewCell final : public UIShopDealCardsViewCell {
public:
    Platform::Ref<Platform::Picture> giftSprite;
    Platform::Ref<Platform::Text> giftTextTitle, giftQuantity;
    Platform::Ref<Platform::SceneObject> giftTag, coinsImage, gemsImage;

    void Setup(const ScreenServices& services, const UIShopCardsInfo& info) override;

    FIELDS_AFTER(UIShopDealCardsViewCell, giftSprite, giftTextTitle, giftQuantity, giftTag, coinsImage, gemsImage)
};

class UIShopItemCardsViewCell final : public UIShopDealCardsViewCell {
public:
    Platform::Ref<UIItemCardView> itemCardView;
    Platform::Ref<Platform::Text> textPrice, minTourLabel;
    Platform::Ref<Platform::SceneObject> lockedButton;

    void Setup(const ScreenServices& services, const UIShopCardsInfo& info) override;

    FIELDS_AFTER(UIShopDealCardsViewCell, itemCardView, textPrice, minTourLabel, lockedButton)
};

}  // namespace Marrowvale
