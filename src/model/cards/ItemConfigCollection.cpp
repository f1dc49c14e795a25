/*
 * Keeps the current cards in one map and cards from earlier configurations in another. Lookups by
 * ID try the current map first and then the remembered one, while the lists by type and of all
 * cards use only current cards. Remember extends cards that are already loaded, so call it after
 * UpdateConfig.
 */
#include "model/cards/ItemConfigCollection.h"

#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"
#include "model/UnknownEntry.h"

namespace Metagame {

void ItemConfigCollection::UpdateConfig(const boost::json::object& data) {
    std::string newHash = Utils::Get<std::string>(data, "hash");
    // Everything is read into local variables first, so an exception leaves the members untouched.
    Utils::OrderedMap<std::string, ItemConfig> newItems;
    const auto& content = Utils::Get<boost::json::object>(data, "content");
    for (const auto& member : content) {
        const std::string id = member.key();
        try {
            newItems[id] = ItemConfig::FromJson(id, Utils::Get<boost::json::object>(content, id));
        } catch (const Platform::DataError& error) {
            // Adds the card's ID to the message, so that the faulty entry can be found in a large
            // configuration.
            throw Platform::DataError("the item " + id + ": " + error.what());
        }
    }
    hash = std::move(newHash);
    items = std::move(newItems);
}

void ItemConfigCollection::Remember(const ItemConfigCollection& former) {
    // The order matters: the former collection's own cards come second and overwrite older
    // versions with the same ID.
    remembered = former.remembered;
    for (const auto& [id, item] : former.items) remembered[id] = item;
    for (const auto& [id, item] : remembered) {
        if (ItemConfig* now = items.Find(id)) now->RememberLevels(item);
    }
}

const ItemConfig* ItemConfigCollection::Find(const std::string& id) const {
    const ItemConfig* item = items.Find(id);
    return item ? item : remembered.Find(id);
}

const ItemConfig& ItemConfigCollection::GetItemConfig(const std::string& id) const {
    if (const ItemConfig* item = Find(id)) return *item;
    Logger::LogError("Error while getting info on card id = {cardId}", id);
    throw UnknownEntry("there is no item " + id);
}

ItemConfigCollection::ItemList ItemConfigCollection::GetAllItemsList() const {
    ItemList list;
    // The list stores the addresses of the map's entries, which UpdateConfig replaces, so don't
    // keep a list across an update.
    for (const auto& [id, item] : items) list.push_back(&item);
    return list;
}

ItemConfigCollection::ItemList ItemConfigCollection::GetAllItemsOfType(ItemType type) const {
    ItemList list = GetAllItemsList();
    std::erase_if(list, [&](const ItemConfig* item) { return item->Type() != type; });
    return list;
}

Utils::OrderedMap<ItemType, ItemConfigCollection::ItemList> ItemConfigCollection::GetItemsByType() const {
    Utils::OrderedMap<ItemType, ItemList> byType;
    // Assigning even an empty list creates the entry, so callers find a key for each type from
    // Character to String.
    for (int32_t type = 0; type < static_cast<int32_t>(ItemType::Skin); ++type) {
        byType[static_cast<ItemType>(type)] = GetAllItemsOfType(static_cast<ItemType>(type));
    }
    return byType;
}

ItemConfigCollection::ItemList ItemConfigCollection::GetItemsConfig(const std::vector<std::string>& ids) const {
    ItemList list;
    // One unknown ID makes the whole call throw. Removed cards that are still remembered are
    // included.
    for (const std::string& id : ids) list.push_back(&GetItemConfig(id));
    return list;
}

}  // namespace Metagame
