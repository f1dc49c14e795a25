#pragma once

#include <vector>

#include "model/cards/ItemConfigCollection.h"
#include "model/cards/PlayerItemInfo.h"
#include "model/cards/attributes/UIItemAttributeData.h"

namespace Metagame {

class UIItemAttributeFactory;

// The cards that a player takes into a match, one of each type, and the character's skin. If you copy a deck, both
// decks share their cards, so changing a card in one deck changes it in the other. Use Cap to get an independent deck.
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

    // Returns an independent copy of the deck with limited card levels, as some events require. No card in the copy has
    // a displayed level above capLevel. If capLevel is below 1, there is no limit.
    Deck Cap(int32_t capLevel) const;

private:
    const ItemConfigCollection* itemsConfig;
    std::shared_ptr<Slots> items;
};

}  // namespace Metagame
