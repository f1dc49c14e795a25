#pragma once

#include "core/util/OrderedMap.h"
#include "model/MetagameConfig.h"
#include "model/cards/ItemConfig.h"

namespace Metagame {

// The configurations of all cards by card ID, in the order of the configuration file.
class ItemConfigCollection : public MetagameConfig {
public:
    // The ID of the card with the racket string that new players get. Some screens treat this card differently.
    static constexpr const char* RookieStringId = "fac36146-9b3e-436b-82e8-65344745770a";

    // If the data is invalid, the collection keeps its previous content.
    void UpdateConfig(const boost::json::object& data) override;
    // Remembers the cards and levels of an older configuration that are missing in this one, so that they can still be
    // found.
    void Remember(const ItemConfigCollection& former);

    // The next two functions also find cards that are no longer in the game. If the ID is unknown, GetItemConfig logs
    // an error and throws an UnknownEntry.
    bool HasItem(const std::string& id) const { return Find(id) != nullptr; }
    const ItemConfig& GetItemConfig(const std::string& id) const;
    const Utils::OrderedMap<std::string, ItemConfig>& Items() const { return items; }

    // The lists contain pointers to cards that the collection owns.
    using ItemList = std::vector<const ItemConfig*>;
    ItemList GetAllItemsList() const;
    ItemList GetAllItemsOfType(ItemType type) const;
    // Returns a list of cards for each type, which can be empty. There is no list for skins, because they aren't cards.
    Utils::OrderedMap<ItemType, ItemList> GetItemsByType() const;
    ItemList GetItemsConfig(const std::vector<std::string>& ids) const;

private:
    const ItemConfig* Find(const std::string& id) const;

    Utils::OrderedMap<std::string, ItemConfig> items, remembered;
};

}  // namespace Metagame
