/*
 * Turns the JSON of promotions and events into typed values while keeping the whole JSON beside
 * them. Each constructor first moves its argument into json and then reads the other members from
 * there, so json must stay the first member of each struct.
 */
#include "backend/EventConfigs.h"

#include "core/util/SimpleJson.h"

namespace Backend {

using boost::json::object;

PromotionsConfig::PromotionsConfig(object given) : json(std::move(given)) {
    using enum Metagame::ShopPromotionType;
    const auto read = [&]<class Promotion>(const char* key, std::optional<Promotion>& promotion) {
        const auto* value = json.if_contains(key);
        // A missing key and an explicit null both leave the optional empty.
        if (!value || value->is_null()) return;
        Utils::Within(key, [&] { promotion = Promotion::FromJson(Utils::Convert<object>(*value)); });
    };
    read("upgradePromotion", upgrades);
    read("currencyPromotion", currency);
    Utils::GetObjects(json, "shopDiscountPromotions", [&](const object& promotion) {
        const auto type = Utils::Get<Metagame::ShopPromotionType>(promotion, "eventType");
        // An entry of another type goes into neither list but remains in json.
        if (type == Discount) discounts.push_back(Metagame::ShopDiscountPromotionInfo::FromJson(promotion));
        if (type == GetMore) getMore.push_back(Metagame::ShopGetMorePromotionInfo::FromJson(promotion));
        return type;
    });
}

BullseyeConfig::BullseyeConfig(object given)
    : json(std::move(given)),
      info(Metagame::BullseyeInfo::FromJson(json)),
      modes(Utils::Get<std::vector<Metagame::BullseyeGameMode>>(json, "gameMode")),
      ticketPacks(Utils::GetWithDefault(json, "ticketPacks", decltype(ticketPacks)())) {}

TournamentConfig::TournamentConfig(object given, const Utils::IClockUtil& clock)
    : json(std::move(given)), info(json, clock) {}

}  // namespace Backend
