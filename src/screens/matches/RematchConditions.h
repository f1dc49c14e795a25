#pragma once

#include <cstdint>

namespace Marrowvale {

// The conditions under which the player can ask the same opponent for another match.
struct RematchConditions {
    static constexpr int32_t RematchLimit = 2;  // the most rematches in a row against the same opponent

    bool HasEnoughStrings = false;
    bool CanBuyTourEntryFee = false;  // also true if gems can replace missing coins
    bool HasRematchesAvailables = false;
    bool NoOneForfeited = false;
    bool IsWaitingRematch = false;  // the player has already asked for a rematch

    bool IsPossible() const {
        return HasEnoughStrings && CanBuyTourEntryFee && HasRematchesAvailables && NoOneForfeited;
    }
    bool CanRematch() const { return IsPossible() && !IsWaitingRematch; }
    // Returns the key of the text that explains why a rematch is impossible. Returns null if it's possible. Doesn't
    // check whether the player can pay the entry fee.
    const char* Refusal() const {
        return !NoOneForfeited           ? "cant_rematch_forfeited_match"
               : !HasRematchesAvailables ? "end_match_maximum_number_of_rematches"
               : !HasEnoughStrings       ? "out_of_grips_title"
               : IsWaitingRematch        ? "overlay_waiting_rematch_response"
                                         : nullptr;
    }
};

}  // namespace Marrowvale
