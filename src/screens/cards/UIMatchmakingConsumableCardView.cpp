#include "screens/cards/UIMatchmakingConsumableCardView.h"

#include <cmath>

#include "core/util/Localization.h"
#include "core/util/NumberText.h"
#include "screens/cards/widgets/UIMatchingAttribute.h"
#include "screens/shop/ShopTexts.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

using Metagame::PromotionPackType;

namespace {

// Formats a number with at most four decimals and no trailing zeros. The rounding hides float errors, so 29.999998
// becomes "30".
std::string Plain(float number) { return Utils::FormatNumber(number, {0, 4}); }

}  // namespace

void UIMatchmakingConsumableCardView::OnCreated() {
    // Keep the button's colour when the button is disabled during a purchase.
    actionButton->disabledTint = Platform::Color::White;
    clicks = actionButton->onClick.Add([this] { Clicked(*this); });
    skillClicks = showAttributesButton->onClick.Add([this] { ShowSkill(); });
}

void UIMatchmakingConsumableCardView::SetUpAttribute(const ViewData& data) {
    HideSkill();
    showAttributesButton->Object().SetActive(!data.Attributes.empty());
    for (const auto& row : attributePanel->Children()) row->Destroy();
    AddAttributes(*attribute, *attributePanel, data.Attributes);
}

void UIMatchmakingConsumableCardView::Setup(const ViewData& data, const Metagame::IPromotionsCacheReadonly& promotions,
                                            const Localization& texts) {
    if (std::exchange(itemId, data.ItemId) != data.ItemId) SetUpAttribute(data);
    image->SetSprite(data.Image);
    if (nameLabel) nameLabel->SetText(data.Name);
    quantityLabel->SetText("x" + GroupedNumber(data.Quantity));
    const bool isPlayedWith = data.IsEquipped && data.Quantity > 0;
    equippedMark->SetActive(isPlayedWith);
    if (recommendedMark) recommendedMark->SetActive(data.IsRecommended && !isPlayedWith);
    discountBadge->SetActive(false);
    getMoreBadge->SetActive(false);
    pricePanel->SetActive(false);
    SetLoadingModal(false);

    using enum CardClickAction;
    const auto say = [&](const char* key) { return texts.GetLocalizedString(key); };
    if (data.Confirm) return Show({Confirm, say("consumable_matchmaking_confirm"), "Button.green"});
    // Hide the button, because equippedMark already shows that the racket string is equipped.
    if (isPlayedWith) return Show({None, "", "Button.grey", false});
    if (data.Quantity > 0) return Show({Equip, say("button_equip"), "Button"});
    if (data.IsConsumable && data.HasPack) return ShowOffer(data, promotions, texts);
    Show({None, "", "Button.grey", false});
}

void UIMatchmakingConsumableCardView::ShowOffer(const ViewData& data,
                                                const Metagame::IPromotionsCacheReadonly& promotions,
                                                const Localization& texts) {
    int32_t price = data.BuyPrice;
    if (promotions.IsShopDiscountPromotionAvailable(PromotionPackType::Consumables)) {
        price = promotions.CalcCostByShopDiscount(price);
        const float discount = promotions.ShopDiscountPromotionData()->Discount;
        discountBadge->SetActive(true);
        discountLabel->SetText(
            texts.GetLocalizedString("arena_pack_value_number", {"-" + Plain((1.0f - discount) * 100.0f)}));
    }
    auto quantity = static_cast<float>(data.BuyQuantity);
    if (promotions.IsShopGetMorePromotionAvailable(PromotionPackType::Consumables)) {
        const float multiple = promotions.ShopGetMorePromotionData()->Multiple;
        quantity = std::floor(quantity * multiple);  // round down to whole racket strings
        getMoreBadge->SetActive(true);
        getMoreLabel->SetText("X" + Plain(multiple));
    }
    pricePanel->SetActive(true);
    priceLabel->SetText(GroupedNumber(price));
    Show({CardClickAction::Buy, "+" + Plain(quantity), "Button.green"});
}

void UIMatchmakingConsumableCardView::Show(const Look& look) {
    action = look.action;
    actionLabel->SetText(look.label);
    actionButton->Object().SetActive(!look.label.empty());
    actionButton->SetInteractable(look.isClickable);
    UI::Framework::Of(GetEngine()).Views().Repaint(actionButton->Object(), look.style);
}

void UIMatchmakingConsumableCardView::SetLoadingModal(bool active) {
    loadingModal->SetActive(active);
    actionButton->SetInteractable(!active);
}

}  // namespace Marrowvale
