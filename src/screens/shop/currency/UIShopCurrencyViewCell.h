#pragma once

#include "model/shop/Promotions.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"

namespace Metagame {
struct PurchasePackData;
}

namespace Marrowvale {

struct ScreenServices;

// A pack of coins or gems as it is shown.
struct UIShopCurrencyInfo {
    std::string cellId;
    std::string cellTitle;
    int32_t cellReward = 0;  // without what a promotion adds
    int32_t cellCoins = 0;   // that come with gems
    std::string cellPrice;   // as players read it
    std::string cellPackBadget;
    Metagame::UIShopCurrencyPromotionInfo cellPromotionInfo;
    bool cellIsPromotional = false;  // sold once, to who needs gems now
    bool cellIsEnough = false;       // for what he wants to buy

    // For gems, in gems or as the store writes it.
    static UIShopCurrencyInfo OfCoins(const ScreenServices& services, const Metagame::PurchasePackData& pack);
    static UIShopCurrencyInfo OfGems(const ScreenServices& services, const Metagame::PurchasePackData& pack);

    int32_t TotalReward() const;
};
// What the shop sells now, from the smallest pack on.
std::vector<UIShopCurrencyInfo> GetCoinPacks(const ScreenServices& services);
std::vector<UIShopCurrencyInfo> GetGemPacks(const ScreenServices& services);
std::vector<UIShopCurrencyInfo> GetGemPromotions(const ScreenServices& services);

class UIShopCurrencyViewCell final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> labelPackQnt, labelPackPrice, originText, bonusText, discountText;
    Platform::Ref<Platform::Button> cellButton;
    Platform::Ref<Platform::SceneObject> bonusBg, discountBg, specialOffer, enoughGems, loadingModal;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    void SetupCell(const ScreenServices& services, const UIShopCurrencyInfo& info);
    // While a purchase is under way.
    void SetDisabled(bool disabled);
    // A tap anywhere on it.
    void SetupCallback(const std::function<void()>& callback);

    FIELDS(image, labelPackQnt, labelPackPrice, originText, bonusText, discountText, cellButton, bonusBg, discountBg,
           specialOffer, enoughGems, loadingModal, transitionEnter)

private:
    Platform::Subscription taps[2];
};

}  // namespace Marrowvale
