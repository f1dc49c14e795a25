#pragma once

#include "metagame/caches/shop/PurchaseBroker.h"
#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/shop/wallet/IUIWalletViewController.h"

namespace Marrowvale {

// The player cannot pay with coins: he may put gems in their place, and buy gems when he lacks these too. What he
// wanted he buys with his next tap. The end comes once, however it goes.
void OfferMissingCoins(UIViewControllerFactory& screens, UI::ViewController& screen, IUIWalletViewController& wallet,
                       const Metagame::PurchaseBroker::CurrencyValues& missing, const std::string& location,
                       std::function<void()> onEnd);

// The same for somebody who lacks gems. The reason tells the analytics what he wants them for.
void OfferMissingGems(UIViewControllerFactory& screens, UI::ViewController& screen, IUIWalletViewController& wallet,
                      int32_t missingGems, const std::string& location, std::function<void()> onEnd,
                      const std::string& reason = "GemsPromotionForShopPurchase");

}  // namespace Marrowvale
