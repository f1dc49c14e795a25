#pragma once

#include "core/util/SimpleJson.h"

namespace Metagame {

// Reads the cards in a reward from a reply. Returns the number of copies of each card. Throws a DataError if a card is
// listed twice.
inline Utils::OrderedMap<std::string, int32_t> ReadItemsReward(const boost::json::object& payload) {
    Utils::OrderedMap<std::string, int32_t> items;
    for (const auto& element : Utils::GetWithDefault(payload, "itemsReward", boost::json::array())) {
        const auto& item = Utils::Convert<boost::json::object>(element);
        const auto id = Utils::Get<std::string>(item, "itemId");
        if (items.contains(id)) throw Platform::DataError("the reward lists the card " + id + " twice");
        items[id] = Utils::Get<int32_t>(item, "itemAmount");
    }
    return items;
}

}  // namespace Metagame
