/*
 * Declares optional event functions: each has an empty body, so an implementation overrides those
 * it handles and the rest do nothing. The parameters are plain numbers, strings and flags, which
 * keeps this header free of game types.
 */
#pragma once

#include <cstdint>
#include <string>

namespace Analytics {

// Analytics events about the player's progress: cards, profile, tours, leagues and guild.
class IProgressAnalytics {
public:
    // Needed so that deleting an implementation through this interface runs its own destructor.
    virtual ~IProgressAnalytics() = default;

    // The required trophies come before the player's total, here and in TourLocked. Both are
    // int32_t, so a swap would compile.
    virtual void TourUnlocked(int32_t tourNumber, int32_t trophiesRequired, int32_t totalTrophies) {}
    virtual void TourLocked(int32_t tourNumber, int32_t trophiesRequired, int32_t totalTrophies) {}

    // Call this after the inventory cache has been updated with the card's new level.
    virtual void UpgradeCard(const std::string& itemId, int32_t softCurrencyCost, int32_t hardCurrencyCost) {}
    // Takes the same costs as UpgradeCard, in the same order, plus the reason.
    virtual void CancelUpgradeCard(const std::string& itemId, int32_t softCurrencyCost, int32_t hardCurrencyCost,
                                   const std::string& reason) {}
    virtual void SendCardVar(const std::string& kind) {}
    virtual void ShowCardInfo(const std::string& itemId) {}
    // The card being looked at comes first, then the current one.
    virtual void ShowCompareCardInfo(const std::string& itemId, const std::string& currentItemId) {}
    // `oldItemId` is the replaced card, or empty if the slot was empty.
    virtual void EquippedNewCard(const std::string& itemId, const std::string& oldItemId, const std::string& location,
                                 bool isAutomatic) {}
    virtual void SendDeckCopy(int32_t toIndex, const std::string& opponentId, bool success) {}
    virtual void AllPlayerCards() {}

    virtual void SelectedInitialCharacter(const std::string& characterId) {}
    virtual void ChangeRegionFlag(const std::string& regionFlag) {}
    virtual void ChangeAvatar(const std::string& avatarName) {}

    virtual void JoinGuild(const std::string& guildId) {}
    virtual void LeaveGuild(const std::string& guildId) {}

    // The old position comes before the new one.
    virtual void RankingChangeAfterMatch(int32_t oldPosition, int32_t newPosition) {}
    // This function and the next have identical parameters. Only the choice of function tells
    // whether there was a prize, so the caller has to decide that.
    virtual void ShowLeagueStandingWithPrize(int32_t playersInLeague, const std::string& oldLeagueType,
                                             const std::string& oldLeagueId, bool advanced) {}
    virtual void ShowLeagueStandingWithoutPrize(int32_t playersInLeague, const std::string& oldLeagueType,
                                                const std::string& oldLeagueId, bool advanced) {}

    virtual void ReplaySaw(const std::string& replayId) {}
    virtual void ReplayShared(const std::string& replayId, const std::string& channel) {}
    virtual void ShowRatingPopUp(const std::string& location, int32_t victories) {}
    // Both answers go through this one event, with `pressedYes` telling them apart.
    virtual void ClickedRatingPopUp(bool pressedYes) {}
    virtual void ClickedInvite() {}  // sent at most once per installation
};

}  // namespace Analytics
