#pragma once

#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "screens/cards/CardScreens.h"
#include "screens/cards/widgets/UICardFace.h"
#include "screens/shop/promotions/PriceWatch.h"
#include "screens/shop/strings/StringBadges.h"
#include "screens/shop/strings/StringPurchase.h"
#include "screens/shop/strings/UIShopBuyConsumableAnimationManager.h"
#include "screens/shop/wallet/PurchasePopup.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

// A pack of racket strings for sale.
class UIStringPackView final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> quantityLabel, priceLabel;
    StringBadges badges;
    Platform::Ref<Platform::Button> buy;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("image", self.image);
        visit("quantityLabel", self.quantityLabel);
        visit("priceLabel", self.priceLabel);
        visit("buy", self.buy);
        StringBadges::Describe(self.badges, visit);
    }
};

class UIConsumableInfoView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::Text> nameLabel, quantityLabel;
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::SceneObject> attributesHolder, usedUp, packs, wayToGet, equippedMark, equippedWithZeroMark,
        tooltipLayer;
    const Platform::ViewTemplate *attribute = nullptr, *pack = nullptr;
    Platform::Ref<Platform::Button> equipButton, close;
    Platform::Ref<UIShopBuyConsumableAnimationManager> flight;

    FIELDS_AFTER(CanvasView, flight, transitionEnter, nameLabel, quantityLabel, image, attributesHolder, usedUp, packs,
                 wayToGet, equippedMark, equippedWithZeroMark, tooltipLayer, attribute, pack, equipButton, close)
};

// The popup that describes a racket string and sells packs of it. Also shows how many copies the player has.
class UIConsumableInfoViewController final : public PurchasePopup<UIConsumableInfoView>, public IShopConsumableBuy {
public:
    UIConsumableInfoViewController(UIConsumableInfoView& view, UIViewControllerFactory& screens,
                                   ConsumableInfoRequest request);

    IUIWalletViewController& GetCurrencyAnimator() override { return request.wallet; }
    UI::ViewController& GetViewController() override { return *this; }
    void UpdateInformation(int32_t copiesAdded, int32_t copiesOwned, bool isConsumable) override;

private:
    void ShowAttributes();
    void AddPacks();
    void ShowPrices();
    void ShowQuantity(int32_t copies);
    void ShowEquipped(int32_t copies);

    UIViewControllerFactory& screens;
    const ConsumableInfoRequest request;
    const bool isConsumable;
    struct PackCell {
        UIShopConsumableInfo pack;
        Platform::Ref<UIStringPackView> view;
    };
    std::vector<PackCell> packCells;  // sorted by size, the smallest first
    PriceWatch prices;
};

}  // namespace Marrowvale
