#pragma once

#include <vector>

#include "model/cards/ItemConfigCollection.h"
#include "model/cards/PlayerItemInfo.h"
#include "model/cards/attributes/UIItemAttributeData.h"

namespace Metagame {

class UIItemAttributeFactory;

// The cards that a player takes into a match, one of each type, and the character's skin. Copies of a deck share its
// slots, so SetItem on a copy changes the original, too. To get a deck with slots of its own, use Cap.
class Deck {
public:
    using Slots = Utils::OrderedMap<ItemType, PlayerItem>;

    // Creates a deck with empty slots for character, racket, grip and shoes. The configuration must outlive the deck.
    explicit Deck(const ItemConfigCollection& itemsConfig);
    Deck(Slots items, const ItemConfigCollection& itemsConfig);

    std::string Skin;
    std::string Name;

    const ItemConfigCollection& ItemsConfig() const { return *itemsConfig; }
    const Slots& Items() const { return *items; }
    // Throws a std::out_of_range if the deck has no slot for this type.
    const PlayerItem& Item(ItemType type) const { return items->at(type); }
    void SetItem(ItemType type, PlayerItem item) { (*items)[type] = std::move(item); }
    bool HasItemTypeEquipped(ItemType type) const { return items->contains(type); }
    PlayerItem TryGetItemInfo(ItemType type) const;

    std::vector<ServerItem> EquippedItems() const;
    std::vector<std::string> ItemIds() const;
    // Returns the IDs of all cards except the character's.
    std::vector<std::string> EquippedItemsIds() const;
    bool HasItemIdEquipped(const std::string& itemId) const;
    std::vector<std::string> EquippedItemsIdsReplaceCharacter(const std::string& itemId) const;

    // Returns the total attributes of all cards and the skin. Returns an empty list if the deck has no character.
    AttributeList GetDeckAttributes(const UIItemAttributeFactory& attributeFactory) const;
    int32_t GetDeckPower(const UIItemAttributeFactory& attributeFactory) const;

    // Returns a deck with slots of its own. If capLevel is at least 1, it contains copies of the cards, whose levels
    // are lowered so that players see no level above capLevel. Some events require this. If capLevel is below 1, both
    // decks share their cards.
    Deck Cap(int32_t capLevel) const;

private:
    const ItemConfigCollection* itemsConfig;
    std::shared_ptr<Slots> items;
};

}  // namespace Metagame
