#pragma once

#include <functional>

#include "metagame/caches/shop/PromotionsCache.h"
#include "model/cards/attributes/UIItemAttributeData.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// The card of a racket string, with a button to equip the string or to buy more of it. To buy, the player has to tap
// the button twice.
class UIMatchmakingConsumableCardView final : public Platform::Behaviour {
public:
    struct ViewData {
        std::string ItemId;
        std::string Name;
        std::shared_ptr<const Platform::Sprite> Image;
        int32_t Quantity = 0;
        int32_t BuyPrice = 0;  // the price of a pack in coins, before discounts
        int32_t BuyQuantity = 0;
        bool IsConsumable = true;  // whether a match uses up one of these racket strings
        bool IsEquipped = false;
        bool HasPack = false;
        bool IsRecommended = false;
        bool Confirm = false;  // whether the next tap on the button buys a pack
        Metagame::AttributeList Attributes = {};
    };
    enum class CardClickAction { None, Equip, Buy, Confirm };

    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> nameLabel, quantityLabel;
    Platform::Ref<Platform::SceneObject> equippedMark, recommendedMark, loadingModal;
    Platform::Ref<Platform::Button> actionButton;
    Platform::Ref<Platform::Text> actionLabel, priceLabel;
    Platform::Ref<Platform::SceneObject> pricePanel;
    // A tap on the racket string's picture opens a panel that shows what this string does.
    Platform::Ref<Platform::Button> showAttributesButton;
    Platform::Ref<Platform::SceneObject> attributePanel;
    const Platform::ViewTemplate* attribute = nullptr;
    // Badges for promotions: a lower price, or more racket strings per pack.
    Platform::Ref<Platform::SceneObject> discountBadge, getMoreBadge;
    Platform::Ref<Platform::Text> discountLabel, getMoreLabel;

    void Setup(const ViewData& data, const Metagame::IPromotionsCacheReadonly& promotions, const Localization& texts);
    // Covers the card and disables its button while a purchase is in progress.
    void SetLoadingModal(bool active);
    void ShowSkill() { attributePanel->SetActive(true); }
    void HideSkill() { attributePanel->SetActive(false); }

    const std::string& ItemId() const { return itemId; }
    CardClickAction Action() const { return action; }
    Platform::Event<UIMatchmakingConsumableCardView&> Clicked;

    void OnCreated() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("image", self.image);
        visit("nameLabel", self.nameLabel, Platform::MayBeMissing);
        visit("quantityLabel", self.quantityLabel);
        visit("equippedMark", self.equippedMark);
        visit("recommendedMark", self.recommendedMark, Platform::MayBeMissing);
        visit("loadingModal", self.loadingModal);
        visit("actionButton", self.actionButton);
        visit("actionLabel", self.actionLabel);
        visit("priceLabel", self.priceLabel);
        visit("pricePanel", self.pricePanel);
        visit("showAttributesButton", self.showAttributesButton);
        visit("attributePanel", self.attributePanel);
        visit("attribute", self.attribute);
        visit("discountBadge", self.discountBadge);
        visit("discountLabel", self.discountLabel);
        visit("getMoreBadge", self.getMoreBadge);
        visit("getMoreLabel", self.getMoreLabel);
    }

private:
    struct Look {
        CardClickAction action;
        std::string label;
        const char* style;
        bool isClickable = true;
    };
    void Show(const Look& look);
    void SetUpAttribute(const ViewData& data);
    void ShowOffer(const ViewData& data, const Metagame::IPromotionsCacheReadonly& promotions,
                   const Localization& texts);

    std::string itemId;
    CardClickAction action = CardClickAction::None;
    Platform::Subscription clicks, skillClicks;
};

}  // namespace Marrowvale
