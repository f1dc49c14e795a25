/*
 * Flattens the shop's packs, the upgrade costs and a few single prices into a map from a text key
 * to a list of numbers. IsOutdated() then compares two such maps entry by entry, without knowing
 * what the numbers mean.
 */
#include "screens/shop/promotions/PriceList.h"

#include <algorithm>
#include <cmath>

#include "metagame/caches/CacheCollection.h"
#include "model/download/ConfigCollection.h"
#include "screens/ScreenServices.h"

namespace Marrowvale {

PriceList::PriceList(const ScreenServices& services) {
    const Metagame::ConfigCollection& configs = services.configs;
    const auto& shop = services.caches.PlayerShopCache;
    for (const auto* packs :
         {&shop.ShopCoins(), &shop.ShopGems(), &shop.ShopConsumables(), &shop.ShopSkins(), &shop.BullseyeTickets()}) {
        for (const auto& [id, pack] : *packs) {
            // The prefix keeps pack ids apart from equal upgrade ids.
            prices["pack " + id] = {pack.BuyInfo.SoftCurrency,   pack.BuyInfo.HardCurrency,
                                    pack.Reward.SoftCurrency,    pack.Reward.HardCurrency,
                                    pack.Reward.BullseyeTickets, pack.Reward.ItemReward().second};
        }
    }
    for (const auto& [id, card] : configs.ItemsConfig.Items()) {
        for (const auto& upgrade : card.MetagameInfo().Upgrades) {
            // Appends one pair per upgrade: (10, 100) and (20, 400) become {10, 100, 20, 400}, so
            // a change in their order counts too.
            auto& price = prices["upgrade " + id];
            price.insert(price.end(), {upgrade.Quantity, upgrade.SoftCurrencyCost});
        }
    }
    prices["coins for gems"] = {static_cast<int32_t>(std::lround(1000.0 * shop.CoinsPerGem()))};
    prices["name"] = {configs.PacksConfig.GetNameChangeConfig().NameChangeCost};
    if (const auto* pass = configs.PassCardConfig.GetPassCardConfigByType(Metagame::PassCardType::LOGIN))
        prices["missed day"] = {pass->ConverRate};
}

// Entries that exist only in `now` don't count as changes.
bool PriceList::IsOutdated(const PriceList& now) const {
    return !std::ranges::all_of(prices, [&](const auto& known) {
        const auto price = now.prices.find(known.first);
        return price != now.prices.end() && price->second == known.second;
    });
}

}  // namespace Marrowvale
