#pragma once

#include <boost/json/object.hpp>

#include "backend/ConfigFiles.h"
#include "backend/players/Player.h"

namespace Backend {

// The reward for a rank or a score. For some cards, only the rarity is given, and the card is chosen at random.
struct Prize {
    int32_t softCurrency = 0;
    int32_t hardCurrency = 0;
    Utils::OrderedMap<Metagame::ItemRarity, int32_t> items;
    Utils::OrderedMap<std::string, int32_t> fixedItems;

    // Converts any type of reward from the game's configuration.
    template <class Reward>
    static Prize Of(const Reward& reward) {
        return {reward.SoftCurrency, reward.HardCurrency, reward.Items, reward.FixedItems};
    }
    bool IsEmpty() const { return softCurrency == 0 && hardCurrency == 0 && items.empty() && fixedItems.empty(); }
};

// Gives the player the prize. If only the rarity of a card is given, picks a random card from the tours that the player
// has reached, or from the next one if those have none. Returns the whole reward as JSON for the client.
boost::json::object Grant(Player& player, const Prize& prize, const DailyConfigs& configs);

}  // namespace Backend
