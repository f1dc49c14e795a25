#pragma once

#include <cstdint>

namespace Marrowvale {

// Whether the player may ask the same opponent for another match.
struct RematchConditions {
    static constexpr int32_t RematchLimit = 2;  // in one chain of matches

    bool HasEnoughStrings = false;
    bool CanBuyTourEntryFee = false;  // perhaps with gems for some of the coins
    bool HasRematchesAvailables = false;
    bool NoOneForfeited = false;
    bool IsWaitingRematch = false;  // he has asked

    bool IsPossible() const {
        return HasEnoughStrings && CanBuyTourEntryFee && HasRematchesAvailables && NoOneForfeited;
    }
    bool CanRematch() const { return IsPossible() && !IsWaitingRematch; }
    // The key of what to tell him when he asks nevertheless; nothing when he may, if he can pay.
    const char* Refusal() const {
        return !NoOneForfeited           ? "cant_rematch_forfeited_match"
               : !HasRematchesAvailables ? "end_match_maximum_number_of_rematches"
               : !HasEnoughStrings       ? "out_of_grips_title"
               : IsWaitingRematch        ? "overlay_waiting_rematch_response"
                                         : nullptr;
    }
};

}  // namespace Marrowvale
