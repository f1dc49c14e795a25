#pragma once

#include <array>

#include "core/config/Defines.h"
#include "core/util/OrderedMap.h"
#include "model/cards/ItemConfigCollection.h"
#include "model/cards/PlayerItemInfo.h"
#include "model/cards/SkinConfigInfoCollection.h"
#include "model/shop/PackRewardInfo.h"
#include "platform/data/Fields.h"

namespace Backend {

// A player's deck, with one card for each type.
struct DeckRecord {
    int32_t position = 0;
    bool equipped = false;  // whether the player plays with this deck
    std::string name;
    std::string skin = Marrowvale::Defines::EMPTY_UUID;
    std::array<std::string, Metagame::DeckSlotCount> cards;

    std::string& Place(Metagame::ItemType type) { return cards.at(static_cast<size_t>(type)); }
    const std::string& Place(Metagame::ItemType type) const { return cards.at(static_cast<size_t>(type)); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("position", self.position);
        visit("equipped", self.equipped);
        visit("name", self.name);
        visit("skin", self.skin);
        for (size_t i = 0; i < self.cards.size(); ++i) visit(Metagame::ItemTypes[i].place, self.cards[i]);
    }
    friend bool operator==(const DeckRecord&, const DeckRecord&) = default;
};

// The cards and outfits that a player owns, and the decks made from them. Must work exactly like the client's own
// inventory, because clients apply changes without waiting for the back-end. Doesn't check whether the player is
// allowed to make a change.
struct Inventory {
    static constexpr int32_t DeckCount = 3;

    Utils::OrderedMap<std::string, Metagame::PlayerItemInfo> items;
    std::vector<std::string> skins;
    Utils::OrderedMap<std::string, std::string> lastSkins;  // keyed by character
    std::vector<DeckRecord> decks;

    // Creates a new player's inventory with these cards, and puts them into all decks.
    static Inventory Begin(const Utils::OrderedMap<std::string, int32_t>& cards,
                           const Metagame::ItemConfigCollection& configs);

    // If the player has no card of a type left, adds the one that new players get. This happens when all their cards of
    // this type were removed from the game.
    void Complete(const Utils::OrderedMap<std::string, int32_t>& cards, const Metagame::ItemConfigCollection& configs);
    // Returns a copy without the cards and levels that were removed from the game, because clients and matches don't
    // know them. In the copy's decks, other cards of the same type replace the removed ones. The account itself keeps
    // removed cards, in case they are added to the game again.
    Inventory WithoutRemovedCards(const Metagame::ItemConfigCollection& configs) const;

    bool HasItem(const std::string& id) const { return items.contains(id); }
    bool HasSkin(const std::string& id) const;
    int32_t CopiesOf(const std::string& id) const;
    // Returns null if there is no deck at this position.
    DeckRecord* FindDeck(int32_t position);
    const DeckRecord& ActiveDeck() const;
    // Returns the cards of the active deck with their levels.
    std::vector<Metagame::ServerItem> EquippedItems() const;

    void Earn(const std::string& id, int32_t quantity);
    void Earn(const Metagame::PackRewardInfo& reward, const Metagame::SkinConfigInfoCollection& skinConfigs);
    void Equip(DeckRecord& deck, const std::string& id, Metagame::ItemType type);
    void EquipSkin(DeckRecord& deck, const std::string& skinId);

    FIELDS(items, skins, lastSkins, decks)
    friend bool operator==(const Inventory&, const Inventory&) = default;

private:
    // Returns a card of this type that the player owns and that is still in the game, or null.
    const std::string* FindKnown(Metagame::ItemType type, const Metagame::ItemConfigCollection& configs) const;
};

}  // namespace Backend
