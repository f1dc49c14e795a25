#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace Metagame {

// A card that a player owns.
struct PlayerItemInfo {
    std::string ItemId;
    int32_t CopiesOwned = 0;  // for racket strings, the number of uses left
    int32_t Level = 0;        // number of upgrades
    bool Equipped = false;
    bool IsNew = false;      // true until the player has looked at the card
    bool IsNewCard = false;  // true if the player has just received their first copy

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

// The player's inventory and all decks that contain the card share one PlayerItemInfo.
using PlayerItem = std::shared_ptr<PlayerItemInfo>;

}  // namespace Metagame
