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

// What a player can do about an outfit. "Locked" outfits belong to a character that the player doesn't own yet.
enum class SkinsCellState {
    Simple,  // can only be looked at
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

// The ways to get an outfit that the player doesn't own.
struct SkinOffer {
    // The quest pass contains the outfit only in the cycle skinCycle.
    struct PassCard {
        int32_t cycle = 0, skinCycle = 0;
        bool isEnabled = false;
    };

    bool hasCharacter = false;
    bool hasPack = false;  // for sale in the shop for gems
    std::optional<PassCard> passCard;
    PromotionSkinState promotion = PromotionSkinState::None;  // a promotion that rewards purchases
    bool hasDates = false, isComingSoon = false, isExpired = false;

    SkinsCellState State() const;
};

struct SkinState {
    SkinsCellState state = SkinsCellState::Simple;
    int32_t hardCurrency = 0;             // the price in gems, if the outfit is for sale
    std::optional<DateTime> endsAt = {};  // when the current offer ends

    friend bool operator==(const SkinState&, const SkinState&) = default;
};

// Returns true if the character has outfits that the player hasn't looked at yet.
bool HasNewSkin(const ScreenServices& services, const std::string& characterId);

// Returns how the player can get an outfit that they don't own yet.
SkinState OfferedSkin(const ScreenServices& services, const Metagame::SkinConfigInfo& skin, DateTime now);

}  // namespace Marrowvale
