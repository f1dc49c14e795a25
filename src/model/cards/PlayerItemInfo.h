#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace Metagame {

// A card that a player owns.
struct PlayerItemInfo {
    std::string ItemId;
    int32_t CopiesOwned = 0;  // for strings, the number of uses left
    int32_t Level = 0;        // number of upgrades
    bool Equipped = false;
    bool IsNew = false;      // until the player has looked at the card
    bool IsNewCard = false;  // whether the player has just got their first copy

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("id", self.ItemId);
        visit("quantity", self.CopiesOwned);
        visit("level", self.Level);
        visit("equipped", self.Equipped);
        visit("new", self.IsNew);
    }
    friend bool operator==(const PlayerItemInfo&, const PlayerItemInfo&) = default;
};

// The inventory and all decks with a card share this record.
using PlayerItem = std::shared_ptr<PlayerItemInfo>;

}  // namespace Metagame
