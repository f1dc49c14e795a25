#include "model/shop/PurchasePackData.h"

#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;
using Utils::GetWithDefault;

PurchasePackData PurchasePackData::FromJson(const object& packInfo) {
    return {.Id = Get<std::string>(packInfo, "packId"),
            .NameKey = Get<std::string>(packInfo, "name"),
            .MinTour = GetWithDefault(packInfo, "minTour", ""),
            .BuyInfo = Get<Metagame::BuyInfo>(packInfo, "buyInfo"),
            .Reward = Get<PackRewardInfo>(packInfo, "reward"),
            .OriginalValue = GetWithDefault(packInfo, "originalValue", 0),
            .PackBadget = GetWithDefault(packInfo, "packBadget", "")};
}

PlayerStoreDeal PlayerStoreDeal::FromJson(const object& entry) {
    const object& pack = Get<object>(entry, "packInfo");
    return {.Reward = Get<PackRewardInfo>(pack, "reward"),
            .PackId = Get<std::string>(pack, "packId"),
            .Cost = Get<int32_t>(Get<object>(pack, "buyInfo"), "hardCurrency"),
            .MinTour = GetWithDefault(pack, "minTour", ""),
            .PriceDelta = GetWithDefault(pack, "priceDeltaPerPurchase", 0),
            .PurchaseInitialPrice = GetWithDefault(pack, "initialPurchasePrice", 0),
            .PurchaseLimit = GetWithDefault(pack, "purchaseCountLimit", 0),
            .LockedMultiplier = GetWithDefault(pack, "lockedMultiplier", 0),
            .PurchaseCount = GetWithDefault(entry, "purchaseCount", 0)};
}

int32_t PlayerStoreDeal::ItemCost(bool unlocked) const {
    if (IsGift()) return Cost;
    return unlocked ? PurchaseInitialPrice + PurchaseCount * PriceDelta : PurchaseInitialPrice * LockedMultiplier;
}

}  // namespace Metagame
