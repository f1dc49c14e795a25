#include "backend/players/Prizes.h"

#include <boost/json.hpp>
#include <map>
#include <random>

namespace Backend {

using boost::json::array;
using boost::json::object;

namespace {

// Returns the cards of this rarity from the tours that the player has reached. If there are none, returns those of the
// next tour that has some, so that every player gets the cards that the prize promises.
std::vector<std::string> CardsFor(const Player& player, Metagame::ItemRarity rarity, const DailyConfigs& configs) {
    std::map<int32_t, std::vector<std::string>> byTrophies;  // by the trophies that unlock the card's tour
    for (const auto& [id, item] : configs.ItemsConfig.Items()) {
        const Metagame::ItemInfo& info = item.MetagameInfo();
        if (info.Rarity == rarity && info.Is(Metagame::ItemCategoryEnum::RewardableItem))
            byTrophies[configs.TourConfig.GetTourById(info.UnlockTourId).MinTrophies].push_back(id);
    }
    std::vector<std::string> cards;
    for (const auto& [trophies, ids] : byTrophies)
        if (trophies <= player.maxTrophies || cards.empty()) cards.insert(cards.end(), ids.begin(), ids.end());
    return cards;
}

}  // namespace

object Grant(Player& player, const Prize& prize, const DailyConfigs& configs) {
    static std::mt19937 random{std::random_device{}()};
    Utils::OrderedMap<std::string, int32_t> drawn = prize.fixedItems;
    for (const auto& [rarity, count] : prize.items) {
        const std::vector<std::string> cards = CardsFor(player, rarity, configs);
        for (int32_t i = 0; i < count && !cards.empty(); ++i) ++drawn[cards[random() % cards.size()]];
    }
    player.softCurrency += prize.softCurrency;
    player.hardCurrency += prize.hardCurrency;
    array items;
    for (const auto& [id, quantity] : drawn) {
        if (!configs.ItemsConfig.HasItem(id)) continue;  // removed from the game since the prize was announced
        player.inventory.Earn(id, quantity);
        items.push_back(object{{"itemID", id}, {"quantity", quantity}});
    }
    return {{"softCurrency", prize.softCurrency}, {"hardCurrency", prize.hardCurrency}, {"items", std::move(items)}};
}

}  // namespace Backend
