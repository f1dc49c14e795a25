#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace Metagame {

// A card that a player owns.
struct PlayerItemInfo {
    std::string ItemId;
    int32_t CopiesOwned = 0;  // of a consumable, the uses that are left
    int32_t Level = 0;        // how often it was upgraded
    bool Equipped = false;
    bool IsNew = false;      // until the player has looked at it
    bool IsNewCard = false;  // earned just now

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

// The inventory and the decks that have a card share one record of it.
using PlayerItem = std::shared_ptr<PlayerItemInfo>;

}  // namespace Metagame
