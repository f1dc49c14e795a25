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

// The state of an outfit. It decides what the player can do with the outfit. In the "Locked" states, the player doesn't
// own the outfit's character yet.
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
    // The quest pass gives some outfits as rewards. It runs in cycles, and gives this outfit only in the cycle
    // `skinCycle`. `cycle` is the current one.
    struct PassCard {
        int32_t cycle = 0, skinCycle = 0;
        bool isEnabled = false;
    };

    bool hasCharacter = false;
    bool hasPack = false;  // whether the shop sells the outfit for gems
    std::optional<PassCard> passCard;
    // The state of the promotion that gives the player this outfit as a reward for purchases.
    PromotionSkinState promotion = PromotionSkinState::None;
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
