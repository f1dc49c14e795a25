/*
 * Totals the attributes of a player's cards and makes copies of a deck with capped levels. The
 * lists of cards and IDs are built anew from the shared slots on each call. The total starts with
 * the character's attributes, which are combined with those of the other cards and then the skin,
 * and the deck's power is derived from that total.
 */
#include "model/cards/Deck.h"

#include <algorithm>

#include "core/config/Defines.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"

namespace Metagame {

namespace {

// Attributes are matched by their position, so both lists must have the same order. Surplus
// attributes of the longer list are ignored.
void Combine(AttributeList& sum, const AttributeList& more) {
    for (size_t i = 0; i < std::min(sum.size(), more.size()); ++i) sum[i].Combine(more[i]);
}

}  // namespace

Deck::Deck(const ItemConfigCollection& itemsConfig) : Deck(Slots(), itemsConfig) {
    for (const ItemType type : {ItemType::Character, ItemType::Racket, ItemType::Grip, ItemType::Shoes}) {
        SetItem(type, std::make_shared<PlayerItemInfo>());
    }
}

Deck::Deck(Slots items, const ItemConfigCollection& itemsConfig)
    : itemsConfig(&itemsConfig), items(std::make_shared<Slots>(std::move(items))) {}

PlayerItem Deck::TryGetItemInfo(ItemType type) const {
    const PlayerItem* item = items->Find(type);
    return item ? *item : nullptr;
}

// Each slot must hold a card, because the pointers are dereferenced without a check. Empty slots
// hold a card without an ID, which is listed as well.
std::vector<ServerItem> Deck::EquippedItems() const {
    std::vector<ServerItem> list;
    for (const auto& [type, item] : *items) list.push_back({item->ItemId, item->Level});
    return list;
}

std::vector<std::string> Deck::ItemIds() const {
    std::vector<std::string> ids;
    for (const auto& [type, item] : *items) ids.push_back(item->ItemId);
    return ids;
}

std::vector<std::string> Deck::EquippedItemsIds() const {
    std::vector<std::string> ids;
    for (const auto& [type, item] : *items) {
        if (type != ItemType::Character) ids.push_back(item->ItemId);
    }
    return ids;
}

// Returns false for the character's ID, because EquippedItemsIds leaves it out.
bool Deck::HasItemIdEquipped(const std::string& itemId) const {
    const std::vector<std::string> ids = EquippedItemsIds();
    return std::ranges::find(ids, itemId) != ids.end();
}

std::vector<std::string> Deck::EquippedItemsIdsReplaceCharacter(const std::string& itemId) const {
    std::vector<std::string> ids = EquippedItemsIds();
    ids.push_back(itemId);
    return ids;
}

AttributeList Deck::GetDeckAttributes(const UIItemAttributeFactory& attributeFactory) const {
    const PlayerItem character = TryGetItemInfo(ItemType::Character);
    if (!character || character->ItemId.empty()) return {};
    AttributeList sum =
        attributeFactory.GetItemAttributes(itemsConfig->GetItemConfig(character->ItemId), character->Level);

    std::vector<ServerItem> equipped = EquippedItems();
    // Empty slots must be removed before the loop, because they have no ID with which to look up a
    // configuration.
    std::erase_if(equipped, [](const ServerItem& item) { return item.Id.empty(); });
    for (const ServerItem& item : equipped) {
        if (item.Id == character->ItemId) continue;
        const ItemConfig& config = itemsConfig->GetItemConfig(item.Id);
        // The attributes of a string are computed from the whole list of equipped cards, not from
        // the string's own level.
        Combine(sum, config.IsString() ? attributeFactory.GetConsumableAttributes(config, equipped)
                                       : attributeFactory.GetItemAttributes(config, item.Level));
    }
    if (!Skin.empty() && Skin != Marrowvale::Defines::EMPTY_UUID) {
        Combine(sum, attributeFactory.GetSkinRelevantAttributes(Skin));
    }
    return sum;
}

int32_t Deck::GetDeckPower(const UIItemAttributeFactory& attributeFactory) const {
    int32_t power = 0;
    for (const auto& attribute : GetDeckAttributes(attributeFactory)) {
        // Each value is truncated before it is added, so 10.6 and 5.7 give a power of 15, not 16.
        power += Platform::Mathf::TruncateToInt(attribute.StartValue());
    }
    return power;
}

Deck Deck::Cap(int32_t capLevel) const {
    // This copies the map of slots, but the pointers in it still lead to the original cards.
    Deck capped(*items, *itemsConfig);
    capped.Skin = Skin;
    capped.Name = Name;
    if (capLevel < 1) return capped;
    for (const auto& [type, item] : *items) {
        // The card is copied before it is changed, because the original deck shares it.
        auto card = std::make_shared<PlayerItemInfo>(*item);
        card->IsNewCard = false;
        if (!card->ItemId.empty())
            card->Level = itemsConfig->GetItemConfig(card->ItemId).GetCappedLevel(card->Level, capLevel);
        capped.SetItem(type, std::move(card));
    }
    return capped;
}

}  // namespace Metagame
