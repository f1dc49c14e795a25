#include "metagame/analytics/AnalyticsText.h"

#include <array>
#include <charconv>
#include <cstdio>
#include <map>

#include "platform/data/JsonText.h"

namespace Analytics {

using Metagame::ItemConfigCollection;
using Metagame::PlayerItem;

namespace {

std::string Shortest(auto number) {
    std::array<char, 64> text;
    return {text.data(), std::to_chars(text.data(), text.data() + text.size(), number).ptr};
}

std::string Join(const std::vector<std::string>& texts, char separator) {
    std::string joined;
    for (const std::string& text : texts) {
        if (&text != &texts.front()) joined += separator;
        joined += text;
    }
    return joined;
}

const char* TypeName(size_t type) { return Metagame::TraitsOf(static_cast<Metagame::ItemType>(type)).name; }
constexpr std::array RarityNames = {"common", "rare", "epic", "unique", "unknown"};

// The formatted cards of each item type or rarity. The keys are ItemType or ItemRarity values, converted to numbers.
using Categories = std::map<size_t, std::vector<std::string>>;

std::string CategoriesText(const Categories& categories, const auto& nameOf) {
    std::string json = "{";
    for (const auto& [category, cards] : categories) {
        if (json.size() > 1) json += ',';
        Platform::Json::AppendString(json, nameOf(category));
        json += ':';
        Platform::Json::AppendString(json, Stringfy(cards));
    }
    return json + "}";
}

size_t TypeOf(const std::string& itemId, const ItemConfigCollection& items) {
    return static_cast<size_t>(items.GetItemConfig(itemId).Type());
}

std::string ByType(const std::vector<PlayerItem>& cards, const ItemConfigCollection& items, auto describe) {
    Categories categories;
    for (const PlayerItem& card : cards) categories[TypeOf(card->ItemId, items)].push_back(describe(*card));
    return CategoriesText(categories, TypeName);
}

}  // namespace

std::string Plain(double number) { return Shortest(number); }
std::string Plain(float number) { return Shortest(number); }

std::string Fixed(float number, int decimals) {
    char text[64];
    std::snprintf(text, sizeof text, "%.*f", decimals, static_cast<double>(number));
    return text;
}

std::string VectorText(Platform::Vector3 vector) {
    return "(" + Fixed(vector.x, 2) + ", " + Fixed(vector.y, 2) + ", " + Fixed(vector.z, 2) + ")";
}

std::string Stringfy(const std::vector<std::string>& texts) { return Join(texts, '|'); }

std::string StringfyShopCardsInfo(const ItemCounts& cards) { return StringfyDictionary(cards); }

std::string StringfyRewards(const Metagame::PackRewardInfo& reward) {
    Utils::OrderedMap<std::string, int32_t> amounts;
    if (reward.HasHardCurrency()) amounts["Hard"] = reward.HardCurrency;
    if (reward.HasSoftCurrency()) amounts["Soft"] = reward.SoftCurrency;
    for (const auto& [id, count] : reward.Items) amounts[id] = count;
    return StringfyDictionary(amounts);
}

std::string StringfyDeckCards(const std::vector<PlayerItem>& cards, const ItemConfigCollection& items) {
    return ByType(cards, items,
                  [](const Metagame::PlayerItemInfo& card) { return card.ItemId + ":" + std::to_string(card.Level); });
}

std::string StringfyInventoryCards(const std::vector<PlayerItem>& cards, const ItemConfigCollection& items) {
    return ByType(cards, items, [](const Metagame::PlayerItemInfo& card) {
        return card.ItemId + ":" + std::to_string(card.CopiesOwned) + ":" + std::to_string(card.Level);
    });
}

std::string StringfyGameplayCards(const std::vector<Metagame::ServerItem>& cards, const ItemConfigCollection& items) {
    Categories categories;
    for (const Metagame::ServerItem& card : cards) {
        categories.try_emplace(TypeOf(card.Id, items),
                               std::vector<std::string>{card.Id + ":" + std::to_string(card.Level)});
    }
    return CategoriesText(categories, TypeName);
}

std::string StringfyShopCards(const std::vector<Metagame::PlayerStoreDeal>& deals,
                              const Metagame::IPlayerInventoryCacheReadonly& inventory) {
    Categories categories;
    for (const Metagame::PlayerStoreDeal& deal : deals) {
        if (deal.IsGift()) continue;
        const std::string id = deal.Reward.ItemReward().first;
        const auto rarity = inventory.ItemsConfig().GetItemConfig(id).MetagameInfo().Rarity;
        categories[static_cast<size_t>(rarity)].push_back(id + ":" + std::to_string(deal.PurchaseLimit) + ":" +
                                                          std::to_string(deal.ItemCost(inventory.HasItem(id))));
    }
    return CategoriesText(categories, [](size_t rarity) { return RarityNames.at(rarity); });
}

std::string GetPlayerOtherDecksString(const Metagame::IPlayerInventoryCacheReadonly& inventory) {
    std::vector<std::string> decks;
    for (const Metagame::Deck& deck : inventory.Decks()) {
        if (&deck == &inventory.ActiveDeck()) continue;
        std::vector<PlayerItem> cards;
        for (const auto& [type, card] : deck.Items()) {
            if (!card->ItemId.empty()) cards.push_back(card);
        }
        decks.push_back(StringfyDeckCards(cards, inventory.ItemsConfig()));
    }
    return Join(decks, ';');
}

}  // namespace Analytics
