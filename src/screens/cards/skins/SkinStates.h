#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/time/DateTime.h"

namespace Metagame {
struct SkinConfigInfo;
}

namespace Marrowvale {

struct ScreenServices;

// What a player can do about an outfit. Locked ones wait for their character.
enum class SkinsCellState {
    Simple,  // only to be looked at
    Equipped,
    Owned,
    Buyable,
    BuyableByPassCard,
    BuyableByRecharge,
    Expired,
    Locked,
    LockedByOffer,
    LockedByPassCard,
    LockedByRecharge,
    ComingSoon,
};

enum class PromotionSkinState { None, ComingSoon, Active, Expired };

// How an outfit that a player does not have can be got at some moment.
struct SkinOffer {
    // In which of its cycles the quest pass has it.
    struct PassCard {
        int32_t cycle = 0, skinCycle = 0;
        bool isEnabled = false;
    };

    bool hasCharacter = false;
    bool hasPack = false;  // of the shop, for gems
    std::optional<PassCard> passCard;
    PromotionSkinState promotion = PromotionSkinState::None;  // which rewards spending
    bool hasDates = false, isComingSoon = false, isExpired = false;

    SkinsCellState State() const;
};

struct SkinState {
    SkinsCellState state = SkinsCellState::Simple;
    int32_t hardCurrency = 0;             // its price
    std::optional<DateTime> endsAt = {};  // of what brings it

    friend bool operator==(const SkinState&, const SkinState&) = default;
};

// Whether the character has outfits that the player has not looked at yet.
bool HasNewSkin(const ScreenServices& services, const std::string& characterId);

// Of an outfit that the player does not have.
SkinState OfferedSkin(const ScreenServices& services, const Metagame::SkinConfigInfo& skin, DateTime now);

}  // namespace Marrowvale
