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

// A card for each place, by the place's type.
struct DeckRecord {
    int32_t position = 0;
    bool equipped = false;  // it is the one that the player plays with
    std::string name;
    std::string skin = Marrowvale::Defines::EMPTY_UUID;
    std::array<std::string, Metagame::DeckPlaces> cards;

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

// What a player owns and has put together. Changes are those that his device makes at once, before it is
// answered; what they need must have been checked.
struct Inventory {
    static constexpr int32_t DeckCount = 3;

    Utils::OrderedMap<std::string, Metagame::PlayerItemInfo> items;
    std::vector<std::string> skins;
    Utils::OrderedMap<std::string, std::string> lastSkins;  // by character
    std::vector<DeckRecord> decks;

    // With these cards in all decks.
    static Inventory Begin(const Utils::OrderedMap<std::string, int32_t>& cards,
                           const Metagame::ItemConfigCollection& configs);

    // Whoever has no card of a kind, as all that he had are gone from the game, gets the one that newcomers have.
    void Complete(const Utils::OrderedMap<std::string, int32_t>& cards, const Metagame::ItemConfigCollection& configs);
    // As games and matches can take it, which know only the cards and levels that there are. The account keeps the
    // others, should they come back; in decks another card of the kind takes their place.
    Inventory Known(const Metagame::ItemConfigCollection& configs) const;

    bool HasItem(const std::string& id) const { return items.contains(id); }
    bool HasSkin(const std::string& id) const;
    int32_t CopiesOf(const std::string& id) const;
    // Nothing when there is no deck at the position.
    DeckRecord* FindDeck(int32_t position);
    const DeckRecord& ActiveDeck() const;
    // The active deck with the cards' levels.
    std::vector<Metagame::ServerItem> EquippedItems() const;

    void Earn(const std::string& id, int32_t quantity);
    void Earn(const Metagame::PackRewardInfo& reward, const Metagame::SkinConfigInfoCollection& skinConfigs);
    void Equip(DeckRecord& deck, const std::string& id, Metagame::ItemType type);
    void EquipSkin(DeckRecord& deck, const std::string& skinId);

    FIELDS(items, skins, lastSkins, decks)
    friend bool operator==(const Inventory&, const Inventory&) = default;

private:
    // A card of a type that he has, if there is any.
    const std::string* FindKnown(Metagame::ItemType type, const Metagame::ItemConfigCollection& configs) const;
};

}  // namespace Backend
