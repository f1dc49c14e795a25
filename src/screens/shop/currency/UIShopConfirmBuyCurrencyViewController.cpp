#include "screens/shop/currency/UIShopConfirmBuyCurrencyViewController.h"

#include <algorithm>

#include "core/tasks/Singleton.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/shop/ShopPictures.h"
#include "screens/shop/ShopTexts.h"
#include "screens/shop/wallet/Payments.h"

namespace Marrowvale {

UIShopConfirmBuyCurrencyViewController::UIShopConfirmBuyCurrencyViewController(UIShopConfirmBuyCurrencyView& view,
                                                                               UIViewControllerFactory& screens,
                                                                               const ShopConfirmBuyRequest& request)
    : PurchasePopup(view, &request.wallet),
      screens(screens),
      request(request),
      shop(screens.services.clients.CreateMetagameShopClient()),
      packs(GetCoinPacks(screens.services)),
      prices(screens.services, [this] {
          packs = GetCoinPacks(this->screens.services);
          Show(std::min(index, packs.size() - 1));
      }) {
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.buyButton->onClick, [this] { Buy(); });
    Subscribe(view.leftButton->onClick, [this] { Show(index - 1); });
    Subscribe(view.rightButton->onClick, [this] { Show(index + 1); });
    const auto pack = std::ranges::find(packs, request.packId, &UIShopCurrencyInfo::cellId);
    Show(pack == packs.end() ? 0 : static_cast<size_t>(pack - packs.begin()));
}

void UIShopConfirmBuyCurrencyViewController::Show(size_t newIndex) {
    index = newIndex;
    const UIShopCurrencyInfo& pack = packs.at(index);
    TView().packImage->SetSprite(ServiceOf<ShopPictures>(GetEngine()).Of(pack.cellId));
    TView().packTitle->SetText(pack.cellTitle);
    TView().packReward->SetText(GroupedNumber(pack.TotalReward()));
    TView().packPrice->SetText(pack.cellPrice);
    TView().leftButton->Object().SetActive(index > 0);
    TView().rightButton->Object().SetActive(index + 1 < packs.size());
}

void UIShopConfirmBuyCurrencyViewController::Buy() {
    if (!IsReady() || !prices.HaveSettled()) return;
    auto& analytics = screens.services.analytics;
    const std::string packId = packs.at(index).cellId;
    const int32_t price = screens.services.caches.PlayerShopCache.ShopCoins().at(packId).BuyInfo.HardCurrency;
    const auto pay = [&] {
        const int32_t coins = shop->BuyCoinsPackWithId(packId, [&analytics, packId, price](int32_t reward) {
            analytics.BuyCoins(packId, price, "Shop");
            analytics.CoinsVariation(reward, "CoinsPackReward");
            analytics.GemsVariation(-price, "CoinsPackOnShop");
        });
        request.wallet.RunCoinsAnimation(coins, request.origin, {});
        LeaveNow();
    };
    const auto refuse = [&analytics, packId, price](const std::string& why) {
        if (why == NotPaid::NotEnoughGems) analytics.CancelBuyCoins(packId, price, why, "Shop");
    };
    PayWithGems(screens, *this, request.wallet, {.cost = price, .location = "Shop", .pay = pay, .onNotPaid = refuse});
}

}  // namespace Marrowvale
