#include "screens/cards/deck/CardUpgrade.h"

#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/cards/CardScreens.h"
#include "screens/cards/widgets/UpgradeOffer.h"
#include "screens/shop/wallet/Payments.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

namespace {

void Tell(Analytics::IAppAnalytics& analytics, const std::string& itemId, int32_t coins, int32_t gems, bool isReduced) {
    const std::string suffix = isReduced ? "DiscountPromotion" : "";
    analytics.BuyUpgrade(itemId, coins, gems, "Inventory" + suffix);
    analytics.UpgradeCard(itemId, coins, gems);
    if (coins > 0) analytics.CoinsVariation(-coins, "UpgradeCard" + suffix);
    if (gems > 0) analytics.GemsVariation(-gems, "UpgradeCard" + suffix);
}

}  // namespace

void UpgradeCard(UIViewControllerFactory& screens, UI::ViewController& screen, IUIWalletViewController& wallet,
                 const CardUpgrade& upgrade) {
    const ScreenServices& services = screens.services;
    const auto& inventory = services.caches.PlayerInventoryCache;
    if (screen.IsPresenting()) return;
    const auto item = inventory.GetPlayerItemInfo(upgrade.itemId);
    if (inventory.ItemsConfig().GetItemConfig(upgrade.itemId).IsMaxLevel(item->Level)) {
        return services.wireframe.ShowMessage(screens.Say("overlay_max_level"));
    }
    const auto offer = UpgradeOffer::Of(services, upgrade.itemId);
    if (offer.copiesMissing > 0) {
        return services.wireframe.ShowMessage(
            screens.Say("upgrade_copies_missing", {std::to_string(offer.copiesMissing)}));
    }

    const auto buy = [&screens, &screen, &wallet, upgrade, level = item->Level, isReduced = offer.isReduced](
                         int32_t coins, int32_t gems) {
        if (upgrade.onShown) upgrade.onShown();
        screen.PresentViewController(
            screens.Create(UpgradeItemRequest{upgrade.itemId, level, wallet, upgrade.onClosed}));
        const ScreenServices& services = screens.services;
        const auto tell = [&analytics = services.analytics, itemId = upgrade.itemId, coins, gems, isReduced] {
            Tell(analytics, itemId, coins, gems, isReduced);
        };
        services.clients.CreateMetagamePlayerClient()->UpgradeItem(upgrade.itemId, gems > 0, tell);
    };
    const auto cancel = [&analytics = services.analytics, upgrade](const std::string& why, const auto& missing) {
        if (why == NotPaid::FailedPurchaseGems) return;
        analytics.CancelBuyUpgrade(upgrade.itemId, missing.actualSoftCost, missing.gemsCost, why, "Inventory");
        analytics.CancelUpgradeCard(upgrade.itemId, missing.actualSoftCost, missing.gemsCost, why);
    };
    PayWithCoins(screens, screen, wallet,
                 {.cost = offer.price,
                  .location = upgrade.location,
                  .pay = [buy, price = offer.price] { buy(price, 0); },
                  .payWithGems = [buy](const auto& missing) { buy(missing.actualSoftCost, missing.gemsCost); },
                  .gemsReason = "GemsPromotionForItemUpgrade",
                  .onNotPaid = cancel});
}

}  // namespace Marrowvale
