#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "screens/UIViewControllerFactory.h"
#include "screens/shop/wallet/IUIWalletViewController.h"

namespace Platform {
struct Sprite;
}

namespace Marrowvale {

// A pack of strings that is sold for coins.
struct UIShopConsumableInfo {
    std::string packId;
    std::string cellId;  // the string
    std::string cellTitle;
    std::shared_ptr<const Platform::Sprite> cellImage, cellBackground;
    int32_t cellQuantity = 0;          // that the player has, where strings are listed; that the pack has, in a popup
    int32_t cellPrice = 0;             // before discounts
    int32_t cellRewardedQuantity = 0;  // that the pack has

    bool IsRookie() const;
};

// The packs of a string, in the order of the shop.
std::vector<UIShopConsumableInfo> GetConsumablesInfo(const ScreenServices& services, const std::string& stringId);

// What a pack costs and holds with the promotions that run now.
int32_t PriceNow(const ScreenServices& services, const UIShopConsumableInfo& pack);
int32_t QuantityNow(const ScreenServices& services, const UIShopConsumableInfo& pack);

// A popup in which strings are bought.
class IShopConsumableBuy {
public:
    virtual ~IShopConsumableBuy() = default;
    virtual IUIWalletViewController& GetCurrencyAnimator() = 0;
    virtual UI::ViewController& GetViewController() = 0;  // over which other popups come
    virtual void UpdateInformation(int32_t copiesAdded, int32_t copiesOwned, bool isConsumable) = 0;
};

// Buys a pack. Who lacks coins is shown how he gets some, and taps again. The location is where he buys it, for the
// analytics, such as "Shop".
void PurchaseString(UIViewControllerFactory& screens, IShopConsumableBuy& popup, const UIShopConsumableInfo& pack,
                    const std::string& location, const std::function<void()>& onBought = {});

}  // namespace Marrowvale
