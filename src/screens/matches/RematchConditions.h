#pragma once

#include <cstdint>

namespace Marrowvale {

// Whether the player may ask the same opponent for another match.
struct RematchConditions {
    static constexpr int32_t RematchLimit = 2;  // in a row against the same opponent

    bool HasEnoughStrings = false;
    bool CanBuyTourEntryFee = false;  // gems may replace missing coins
    bool HasRematchesAvailables = false;
    bool NoOneForfeited = false;
    bool IsWaitingRematch = false;  // the player has asked for one

    bool IsPossible() const {
        return HasEnoughStrings && CanBuyTourEntryFee && HasRematchesAvailables && NoOneForfeited;
    }
    bool CanRematch() const { return IsPossible() && !IsWaitingRematch; }
    // Returns the text key that tells the player why a rematch is impossible. Returns null if it's possible, provided
    // that the player can pay.
    const char* Refusal() const {
        return !NoOneForfeited           ? "cant_rematch_forfeited_match"
               : !HasRematchesAvailables ? "end_match_maximum_number_of_rematches"
               : !HasEnoughStrings       ? "out_of_grips_title"
               : IsWaitingRematch        ? "overlay_waiting_rematch_response"
                                         : nullptr;
    }
};

}  // namespace Marrowvale
