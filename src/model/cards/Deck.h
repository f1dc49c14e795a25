#pragma once

#include <vector>

#include "model/cards/ItemConfigCollection.h"
#include "model/cards/PlayerItemInfo.h"
#include "model/cards/attributes/UIItemAttributeData.h"

namespace Metagame {

class UIItemAttributeFactory;

// What a player brings to a match: a card of each type, and the outfit of his character. A copy of a deck has
// the same slots, so that a card which is put into one is in the other too; Cap gives a deck of its own.
class Deck {
public:
    using Slots = Utils::OrderedMap<ItemType, PlayerItem>;

    // With empty slots for the character, the racket, the grip and the shoes. The configuration must outlive
    // the deck.
    explicit Deck(const ItemConfigCollection& itemsConfig);
    Deck(Slots items, const ItemConfigCollection& itemsConfig);

    std::string Skin;
    std::string Name;

    const ItemConfigCollection& ItemsConfig() const { return *itemsConfig; }
    const Slots& Items() const { return *items; }
    // Throws a std::out_of_range for a type that the deck has no slot for.
    const PlayerItem& Item(ItemType type) const { return items->at(type); }
    void SetItem(ItemType type, PlayerItem item) { (*items)[type] = std::move(item); }
    bool HasItemTypeEquipped(ItemType type) const { return items->contains(type); }
    PlayerItem TryGetItemInfo(ItemType type) const;

    std::vector<ServerItem> EquippedItems() const;
    std::vector<std::string> ItemIds() const;
    // Without the character.
    std::vector<std::string> EquippedItemsIds() const;
    bool HasItemIdEquipped(const std::string& itemId) const;
    std::vector<std::string> EquippedItemsIdsReplaceCharacter(const std::string& itemId) const;

    // The sums over its cards and the skin. Empty without a character.
    AttributeList GetDeckAttributes(const UIItemAttributeFactory& attributeFactory) const;
    int32_t GetDeckPower(const UIItemAttributeFactory& attributeFactory) const;

    // The deck as an event allows it, in which no card shows more than this level. Below 1 there is no limit.
    Deck Cap(int32_t capLevel) const;

private:
    const ItemConfigCollection* itemsConfig;
    std::shared_ptr<Slots> items;
};

}  // namespace Metagame
