#pragma once

#include <cmath>
#include <string>
#include <utility>
#include <vector>

#include "metagame/caches/cards/IPlayerInventoryCacheReadonly.h"
#include "model/shop/PurchasePackData.h"
#include "platform/math/Vector3.h"

// Functions that format numbers and lists for the parameters of analytics events. The language of the device doesn't
// affect the format.
namespace Analytics {

std::string Plain(double number);
std::string Plain(float number);
inline std::string Plain(int64_t number) { return std::to_string(number); }
inline std::string Plain(int32_t number) { return std::to_string(number); }
inline std::string Plain(int16_t number) { return std::to_string(number); }
std::string Fixed(float number, int decimals);
std::string VectorText(Platform::Vector3 vector);  // such as "(1.50, 0.00, -2.00)"

// Formats a list such as "sku_a|sku_b".
std::string Stringfy(const std::vector<std::string>& texts);
// Formats keys and their numbers, such as "eu:42|us:118".
std::string StringfyDictionary(const auto& numbers) {
    std::vector<std::string> entries;
    for (const auto& [key, value] : numbers) entries.push_back(key + ":" + Plain(value));
    return Stringfy(entries);
}
// Formats a list of numbers, such as "10;20;31".
std::string SampleText(const auto& samples) {
    if (samples.empty()) return "empty_data_set";
    std::string text;
    for (const auto sample : samples) text += (text.empty() ? "" : ";") + Plain(sample);
    return text;
}

using ItemCounts = std::vector<std::pair<std::string, int32_t>>;
std::string StringfyShopCardsInfo(const ItemCounts& cards);
std::string StringfyRewards(const Metagame::PackRewardInfo& reward);

// The next four functions return a JSON object that groups cards by type (or by rarity, in StringfyShopCards), such as
// {"character":"c1:2","racket":"r1:3|r2:1"}. The numbers after each card's id describe the card, for example its level.
std::string StringfyDeckCards(const std::vector<Metagame::PlayerItem>& cards,
                              const Metagame::ItemConfigCollection& items);
std::string StringfyInventoryCards(const std::vector<Metagame::PlayerItem>& cards,
                                   const Metagame::ItemConfigCollection& items);
// Formats the cards that a player uses in a match. If there are several cards of the same type, formats only the first.
std::string StringfyGameplayCards(const std::vector<Metagame::ServerItem>& cards,
                                  const Metagame::ItemConfigCollection& items);
// Formats all deals except free gifts.
std::string StringfyShopCards(const std::vector<Metagame::PlayerStoreDeal>& deals,
                              const Metagame::IPlayerInventoryCacheReadonly& inventory);
// Formats all of the player's decks except the active one, and separates them with ";".
std::string GetPlayerOtherDecksString(const Metagame::IPlayerInventoryCacheReadonly& inventory);

}  // namespace Analytics
