#include "backend/players/Inventory.h"

#include <algorithm>

namespace Backend {

using Metagame::ItemType;

Inventory Inventory::Begin(const Utils::OrderedMap<std::string, int32_t>& cards,
                           const Metagame::ItemConfigCollection& configs) {
    Inventory inventory;
    for (int32_t position = 0; position < DeckCount; ++position) {
        DeckRecord& deck = inventory.decks.emplace_back();
        deck.position = position;
        deck.equipped = position == 0;
        deck.cards.fill(Marrowvale::Defines::EMPTY_UUID);
    }
    for (const auto& [id, quantity] : cards) {
        inventory.items[id] = {.ItemId = id, .CopiesOwned = quantity, .Equipped = true};
        for (DeckRecord& deck : inventory.decks) deck.Place(configs.GetItemConfig(id).Type()) = id;
    }
    return inventory;
}

void Inventory::Complete(const Utils::OrderedMap<std::string, int32_t>& cards,
                         const Metagame::ItemConfigCollection& configs) {
    for (const auto& [id, quantity] : cards) {
        const ItemType type = configs.GetItemConfig(id).Type();
        if (FindKnown(type, configs)) continue;
        Earn(id, quantity);
        for (DeckRecord& deck : decks) Equip(deck, id, type);
    }
}

const std::string* Inventory::FindKnown(ItemType type, const Metagame::ItemConfigCollection& configs) const {
    const auto found = std::ranges::find_if(items, [&](const auto& item) {
        return configs.HasItem(item.first) && configs.GetItemConfig(item.first).Type() == type;
    });
    return found == items.end() ? nullptr : &found->first;
}

Inventory Inventory::WithoutRemovedCards(const Metagame::ItemConfigCollection& configs) const {
    Inventory known = *this;
    for (const auto& [id, item] : items) {
        if (configs.HasItem(id)) {
            known.items[id].Level = std::min(item.Level, configs.GetItemConfig(id).GetMaxLevel());
        } else {
            known.items.erase(id);
        }
    }
    for (DeckRecord& deck : known.decks) {
        for (size_t place = 0; place < deck.cards.size(); ++place) {
            if (deck.cards[place] == Marrowvale::Defines::EMPTY_UUID || known.HasItem(deck.cards[place])) continue;
            const auto type = static_cast<ItemType>(place);
            deck.cards[place] = Marrowvale::Defines::EMPTY_UUID;
            if (const std::string* other = FindKnown(type, configs)) known.Equip(deck, *other, type);
        }
    }
    return known;
}

bool Inventory::HasSkin(const std::string& id) const { return std::ranges::find(skins, id) != skins.end(); }

int32_t Inventory::CopiesOf(const std::string& id) const {
    const auto* item = items.Find(id);
    return item ? item->CopiesOwned : 0;
}

DeckRecord* Inventory::FindDeck(int32_t position) {
    const auto found = std::ranges::find(decks, position, &DeckRecord::position);
    return found == decks.end() ? nullptr : &*found;
}

const DeckRecord& Inventory::ActiveDeck() const {
    const auto found = std::ranges::find(decks, true, &DeckRecord::equipped);
    return found == decks.end() ? decks.at(0) : *found;
}

std::vector<Metagame::ServerItem> Inventory::EquippedItems() const {
    std::vector<Metagame::ServerItem> equipped;
    for (const std::string& id : ActiveDeck().cards) {
        if (const auto* item = items.Find(id)) equipped.push_back({id, item->Level});
    }
    return equipped;
}

void Inventory::Earn(const std::string& id, int32_t quantity) {
    if (auto* owned = items.Find(id)) {
        owned->CopiesOwned = std::max(owned->CopiesOwned + quantity, 0);
    } else {
        items[id] = {.ItemId = id, .CopiesOwned = std::max(quantity, 0), .IsNew = true};
    }
}

void Inventory::Earn(const Metagame::PackRewardInfo& reward, const Metagame::SkinConfigInfoCollection& skinConfigs) {
    for (const auto& [id, quantity] : reward.Items) Earn(id, quantity);
    for (const std::string& skinId : reward.Skins) {
        if (HasSkin(skinId)) continue;
        skins.push_back(skinId);
        DeckRecord& deck = *FindDeck(ActiveDeck().position);
        if (deck.Place(ItemType::Character) == skinConfigs.GetSkinConfig(skinId).EquippableItemId)
            EquipSkin(deck, skinId);
    }
}

void Inventory::Equip(DeckRecord& deck, const std::string& id, ItemType type) {
    std::string& place = deck.Place(type);
    if (auto* former = items.Find(place)) former->Equipped = false;
    place = id;
    items[id].Equipped = true;
    if (type != ItemType::Character) return;
    const std::string* skin = lastSkins.Find(id);
    deck.skin = skin ? *skin : Marrowvale::Defines::EMPTY_UUID;
}

void Inventory::EquipSkin(DeckRecord& deck, const std::string& skinId) {
    deck.skin = skinId;
    lastSkins[deck.Place(ItemType::Character)] = skinId;
}

}  // namespace Backend
