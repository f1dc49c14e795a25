#include "model/shop/Promotions.h"

#include <algorithm>
#include <cmath>

#include "core/util/SimpleJson.h"
#include "model/text/MetagameUtil.h"
#include "platform/math/Mathf.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;
using Utils::GetWithDefault;

namespace {

PromotionPeriod ReadPeriod(const object& json) {
    const auto date = [&](const char* key) {
        return Utils::Within(key, [&] { return MetagameUtil::ParseStringDate(GetWithDefault(json, key, "")); });
    };
    return {date("startAt"), date("endAt")};
}

BaseShopDiscountPromotionInfo ReadShopPromotion(const object& json) {
    BaseShopDiscountPromotionInfo promotion{ReadPeriod(json), {}};
    for (const std::string& type : GetWithDefault(json, "packTypes", std::vector<std::string>())) {
        if (type == "consumables") promotion.PackTypes.push_back(PromotionPackType::Consumables);
    }
    return promotion;
}

}  // namespace

int32_t DiscountedPrice(float factor, int32_t price) {
    return Platform::Mathf::CeilToInt(factor * static_cast<float>(price));
}

bool BaseShopDiscountPromotionInfo::Covers(PromotionPackType type) const {
    return std::ranges::find(PackTypes, type) != PackTypes.end();
}

bool LineupDiscountPromotionInfo::Covers(ItemType type) const {
    return std::ranges::find(ItemTypes, type) != ItemTypes.end();
}

CurrencyPromotionInfo CurrencyPromotionInfo::FromJson(const object& json) {
    return {ReadPeriod(json), Get<float>(json, "rewardMultiplier"),
            GetWithDefault(json, "packs", std::vector<std::string>())};
}

ShopDiscountPromotionInfo ShopDiscountPromotionInfo::FromJson(const object& json) {
    return {ReadShopPromotion(json), Get<float>(json, "discount"),
            GetWithDefault(json, "description_key", "shop_half_price")};
}

ShopGetMorePromotionInfo ShopGetMorePromotionInfo::FromJson(const object& json) {
    return {ReadShopPromotion(json), Get<float>(json, "multiple")};
}

LineupDiscountPromotionInfo LineupDiscountPromotionInfo::FromJson(const object& json) {
    return {ReadPeriod(json), Get<float>(json, "discount"), GetWithDefault(json, "itemType", std::vector<ItemType>())};
}

const PromotionAsset* PromotionAssetsCollection::GetPromotionAssetById(const std::string& id) const {
    auto found = std::ranges::find(PromotionAssets, id, &PromotionAsset::ID);
    if (found == PromotionAssets.end()) found = std::ranges::find(PromotionAssets, "default", &PromotionAsset::ID);
    return found == PromotionAssets.end() ? nullptr : &*found;
}

}  // namespace Metagame
