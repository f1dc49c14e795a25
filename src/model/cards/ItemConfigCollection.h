#pragma once

#include "core/util/OrderedMap.h"
#include "model/MetagameConfig.h"
#include "model/cards/ItemConfig.h"

namespace Metagame {

// All cards of the game by id, in the order of the configuration.
class ItemConfigCollection : public MetagameConfig {
public:
    // The string that new players get. Some screens treat it differently from others.
    static constexpr const char* RookieStringId = "fac36146-9b3e-436b-82e8-65344745770a";

    // If the data is invalid, the collection keeps its old content.
    void UpdateConfig(const boost::json::object& data) override;
    // Keeps the older configuration's cards and levels that are missing here, so that they can still be found.
    void Remember(const ItemConfigCollection& former);

    // These also find cards that are no longer in the game. GetItemConfig logs an error and throws an UnknownEntry if
    // it doesn't know the id.
    bool HasItem(const std::string& id) const { return Find(id) != nullptr; }
    const ItemConfig& GetItemConfig(const std::string& id) const;
    const Utils::OrderedMap<std::string, ItemConfig>& Items() const { return items; }

    // The collection owns the cards that these lists point to.
    using ItemList = std::vector<const ItemConfig*>;
    ItemList GetAllItemsList() const;
    ItemList GetAllItemsOfType(ItemType type) const;
    // Returns a list for each type of card, even if it's empty. Skins aren't cards.
    Utils::OrderedMap<ItemType, ItemList> GetItemsByType() const;
    ItemList GetItemsConfig(const std::vector<std::string>& ids) const;

private:
    const ItemConfig* Find(const std::string& id) const;

    Utils::OrderedMap<std::string, ItemConfig> items, remembered;
};

}  // namespace Metagame
