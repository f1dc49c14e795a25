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

// A pack of racket strings that is sold for coins.
struct UIShopConsumableInfo {
    std::string packId;
    std::string cellId;  // the racket string's id
    std::string cellTitle;
    std::shared_ptr<const Platform::Sprite> cellImage, cellBackground;
    int32_t cellQuantity = 0;          // on the shop's page, the player's copies; in popups, the pack's copies
    int32_t cellPrice = 0;             // before discounts
    int32_t cellRewardedQuantity = 0;  // copies in the pack

    bool IsRookie() const;
};

// Returns the packs that contain this racket string, in the order in which the shop lists them.
std::vector<UIShopConsumableInfo> GetConsumablesInfo(const ScreenServices& services, const std::string& stringId);

// The next two functions return a pack's price and its number of copies. Both include the effect of current promotions.
int32_t PriceNow(const ScreenServices& services, const UIShopConsumableInfo& pack);
int32_t QuantityNow(const ScreenServices& services, const UIShopConsumableInfo& pack);

// The interface of popups in which players buy racket strings.
class IShopConsumableBuy {
public:
    virtual ~IShopConsumableBuy() = default;
    virtual IUIWalletViewController& GetCurrencyAnimator() = 0;
    virtual UI::ViewController& GetViewController() = 0;  // presents any further popups of the purchase
    virtual void UpdateInformation(int32_t copiesAdded, int32_t copiesOwned, bool isConsumable) = 0;
};

// Buys a pack of racket strings. If the player has too few coins, popups offer more coins, and the player must tap the
// price again afterwards. The location tells the analytics where the purchase took place, such as "Shop".
void PurchaseString(UIViewControllerFactory& screens, IShopConsumableBuy& popup, const UIShopConsumableInfo& pack,
                    const std::string& location, const std::function<void()>& onBought = {});

}  // namespace Marrowvale
