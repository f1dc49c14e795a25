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

// Everything that a cell in the shop shows about a pack of coins or gems.
struct UIShopCurrencyInfo {
    std::string cellId;
    std::string cellTitle;
    int32_t cellReward = 0;  // excludes the bonus of a promotion
    int32_t cellCoins = 0;   // coins that a pack of gems also contains
    std::string cellPrice;   // formatted as the player sees it
    std::string cellPackBadget;
    Metagame::UIShopCurrencyPromotionInfo cellPromotionInfo;
    bool cellIsPromotional = false;  // a special offer for players who lack gems
    bool cellIsEnough = false;       // the pack contains enough gems for what the player wants to buy

    // The price of a coin pack is in gems. The price of a gem pack is in money, as formatted by the app store.
    static UIShopCurrencyInfo OfCoins(const ScreenServices& services, const Metagame::PurchasePackData& pack);
    static UIShopCurrencyInfo OfGems(const ScreenServices& services, const Metagame::PurchasePackData& pack);

    int32_t TotalReward() const;
};
// The next three functions return the packs that are for sale now, beginning with the smallest pack.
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
    // Disables the cell while a purchase is in progress.
    void SetDisabled(bool disabled);
    // Calls the callback when the player taps anywhere on the cell.
    void SetupCallback(const std::function<void()>& callback);

    FIELDS(image, labelPackQnt, labelPackPrice, originText, bonusText, discountText, cellButton, bonusBg, discountBg,
           specialOffer, enoughGems, loadingModal, transitionEnter)

private:
    Platform::Subscription taps[2];
};

}  // namespace Marrowvale
