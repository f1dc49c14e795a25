#pragma once

#include <boost/json/object.hpp>

#include "backend/ConfigFiles.h"
#include "backend/players/Player.h"

namespace Backend {

// What a rank or a score is worth: some of its cards are only told by how rare they are.
struct Prize {
    int32_t softCurrency = 0;
    int32_t hardCurrency = 0;
    Utils::OrderedMap<Metagame::ItemRarity, int32_t> items;
    Utils::OrderedMap<std::string, int32_t> fixedItems;

    // From a reward of the metagame's model.
    template <class Reward>
    static Prize Of(const Reward& reward) {
        return {reward.SoftCurrency, reward.HardCurrency, reward.Items, reward.FixedItems};
    }
    bool IsEmpty() const { return softCurrency == 0 && hardCurrency == 0 && items.empty() && fixedItems.empty(); }
};

// Draws its cards from those that the player's tours have and gives him all of it. Tells what it was, as
// replies do.
boost::json::object Grant(Player& player, const Prize& prize, const DailyConfigs& configs);

}  // namespace Backend
