#pragma once

#include "core/util/OrderedMap.h"
#include "model/MetagameConfig.h"
#include "model/cards/ItemConfig.h"

namespace Metagame {

// Every card of the game by its id, in the order of the configuration.
class ItemConfigCollection : public MetagameConfig {
public:
    // The string that new players get, which screens treat apart.
    static constexpr const char* RookieStringId = "fac36146-9b3e-436b-82e8-65344745770a";

    // A configuration that fails leaves the old one in place.
    void UpdateConfig(const boost::json::object& data) override;
    // See ConfigCollection.
    void Remember(const ItemConfigCollection& former);

    // Also of a card that has left the game. GetItemConfig logs an unknown id and throws a DataError.
    bool HasItem(const std::string& id) const { return Find(id) != nullptr; }
    const ItemConfig& GetItemConfig(const std::string& id) const;
    const Utils::OrderedMap<std::string, ItemConfig>& Items() const { return items; }

    // The collection keeps the cards that these point to.
    using ItemList = std::vector<const ItemConfig*>;
    ItemList GetAllItemsList() const;
    ItemList GetAllItemsOfType(ItemType type) const;
    // Under every type of cards, also those of which there are none. Skins are no cards.
    Utils::OrderedMap<ItemType, ItemList> GetItemsByType() const;
    ItemList GetItemsConfig(const std::vector<std::string>& ids) const;

private:
    const ItemConfig* Find(const std::string& id) const;

    Utils::OrderedMap<std::string, ItemConfig> items, remembered;
};

}  // namespace Metagame
