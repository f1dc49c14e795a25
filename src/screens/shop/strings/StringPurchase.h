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
    std::string cellId;  // the string's id
    std::string cellTitle;
    std::shared_ptr<const Platform::Sprite> cellImage, cellBackground;
    int32_t cellQuantity = 0;          // in the shop: copies that the player has; in a popup: copies in the pack
    int32_t cellPrice = 0;             // before discounts
    int32_t cellRewardedQuantity = 0;  // copies in the pack

    bool IsRookie() const;
};

// Returns the packs that contain this string, in the shop's order.
std::vector<UIShopConsumableInfo> GetConsumablesInfo(const ScreenServices& services, const std::string& stringId);

// Return the price of a pack and the number of copies in it, including current promotions.
int32_t PriceNow(const ScreenServices& services, const UIShopConsumableInfo& pack);
int32_t QuantityNow(const ScreenServices& services, const UIShopConsumableInfo& pack);

// The interface of popups in which players buy strings.
class IShopConsumableBuy {
public:
    virtual ~IShopConsumableBuy() = default;
    virtual IUIWalletViewController& GetCurrencyAnimator() = 0;
    virtual UI::ViewController& GetViewController() = 0;  // presents the popups that follow
    virtual void UpdateInformation(int32_t copiesAdded, int32_t copiesOwned, bool isConsumable) = 0;
};

// Buys a pack. If the player has too few coins, popups offer more, and the player must tap the price again. The
// location says where the purchase takes place, for the analytics, such as "Shop".
void PurchaseString(UIViewControllerFactory& screens, IShopConsumableBuy& popup, const UIShopConsumableInfo& pack,
                    const std::string& location, const std::function<void()>& onBought = {});

}  // namespace Marrowvale
