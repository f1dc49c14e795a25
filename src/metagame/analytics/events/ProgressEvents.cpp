/*
 * Reports what happens to a player's progress around matches: tours, card upgrades and equipment,
 * profile and guild choices, league results, replays and rating prompts. The upgrade and league
 * standing events read the current player, inventory and league state, so they expect to be called
 * after the change they describe; values from before it are either passed in or worked back from
 * the new ones. Shared builders supply the card and league fields, which keeps the keys of related
 * events alike.
 */
#include "metagame/analytics/AppAnalytics.h"

namespace Analytics {

void AppAnalytics::TourUnlocked(int32_t tourNumber, int32_t trophiesRequired, int32_t totalTrophies) {
    SendEvent(
        "TourUnlocked",
        Parameters({{"Tour", tourNumber}, {"TrophiesRequired", trophiesRequired}, {"TotalTrophies", totalTrophies}})
            .Add(PlayerLeague()));
    // Tour unlocks are also reported as tutorial steps, offset by 10: tour 3 completes step "13".
    // Changing the offset would renumber the steps in the reported data. TourLocked has no such
    // follow-up.
    TutorialStepCompleted(std::to_string(tourNumber + 10));
}
void AppAnalytics::TourLocked(int32_t tourNumber, int32_t trophiesRequired, int32_t totalTrophies) {
    SendEvent(
        "TourLocked",
        Parameters({{"Tour", tourNumber}, {"TrophiesRequired", trophiesRequired}, {"TotalTrophies", totalTrophies}})
            .Add(PlayerLeague()));
}

// Works back the old balances by adding the cost to the current ones. For a paid upgrade the price
// must therefore be deducted before the call: a wallet of 300 after a cost of 200 gives 500 as old
// and 300 as new. The balances are held as int64_t, so the sum is computed in 64 bits.
AppAnalytics::Parameters AppAnalytics::GetUpgradeCardParameters(const std::string& itemId, int32_t softCurrencyCost,
                                                                int32_t hardCurrencyCost, bool successful,
                                                                int32_t oldLevel, int32_t newLevel,
                                                                const std::string& reason) const {
    const int64_t soft = player.SoftCurrency(), hard = player.HardCurrency();
    return Parameters({{"PlayerSoftCurrencyOld", soft + softCurrencyCost},
                       {"PlayerSoftCurrencyNew", soft},
                       {"PlayerHardCurrencyOld", hard + hardCurrencyCost},
                       {"PlayerHardCurrencyNew", hard},
                       {"CardName", itemId},
                       {"SoftCurrencyPrice", softCurrencyCost},
                       {"HardCurrencyPrice", hardCurrencyCost},
                       {"HighestUnlockedTour", HighestTour().TourNumber}})
        .Add(PlayerLeague())
        .Add({{"Successful", successful}, {"CardLevelOld", oldLevel}, {"CardLevelNew", newLevel}, {"Reason", reason}});
}
void AppAnalytics::UpgradeCard(const std::string& itemId, int32_t softCurrencyCost, int32_t hardCurrencyCost) {
    // The inventory must already hold the raised level, since the old one is derived as one less:
    // level 5 now is reported as 4 to 5. The lookup result is dereferenced directly, so itemId has
    // to name a card the inventory can return.
    const int32_t level = inventory.GetPlayerItemInfo(itemId)->Level;
    SendEvent("UpgradeCard",
              GetUpgradeCardParameters(itemId, softCurrencyCost, hardCurrencyCost, true, level - 1, level, ""));
}
void AppAnalytics::CancelUpgradeCard(const std::string& itemId, int32_t softCurrencyCost, int32_t hardCurrencyCost,
                                     const std::string& reason) {
    const int32_t level = inventory.GetPlayerItemInfo(itemId)->Level;
    // An upgrade that didn't go through uses the same event name as one that did. Successful is
    // false, the level is equal on both sides, and reason is filled in, where UpgradeCard passes
    // an empty one.
    SendEvent("UpgradeCard",
              GetUpgradeCardParameters(itemId, softCurrencyCost, hardCurrencyCost, false, level, level, reason));
}

void AppAnalytics::SendCardVar(const std::string& kind) {
    // HighestUnlockedTour carries the TourId here, whereas the upgrade event puts TourNumber under
    // the same key, so don't compare the two values directly.
    SendEvent("CardVar",
              {{"HighestUnlockedTour", HighestTour().TourId}, {"PlayerTrophies", player.Trophies()}, {"Kind", kind}});
}
void AppAnalytics::SendCard(const std::string& kind, const std::string& location) const {
    SendEvent("CardVar", {{"HighestUnlockedTour", HighestTour().TourId},
                          {"PlayerTrophies", player.Trophies()},
                          {"Kind", kind},
                          {"Location", location}});
}

// Builds three fields for one card. The name key is passed whole and the other two grow from
// prefix: "OldCard" with "OldCardName" gives OldCardName, OldCardQuantity and OldCardLevel.
// Different prefixes let one event describe two cards without their keys meeting.
AppAnalytics::Parameters AppAnalytics::Card(const std::string& prefix, const std::string& name,
                                            const std::string& itemId) const {
    const Metagame::PlayerItem item = inventory.GetPlayerItemInfo(itemId);
    return {{name, itemId}, {prefix + "Quantity", item->CopiesOwned}, {prefix + "Level", item->Level}};
}
void AppAnalytics::ShowCardInfo(const std::string& itemId) {
    const Metagame::PlayerItem item = inventory.GetPlayerItemInfo(itemId);
    SendEvent("ShowCardInfo", {{"CardName", itemId}, {"Quantity", item->CopiesOwned}, {"CardLevel", item->Level}});
}
void AppAnalytics::ShowCompareCardInfo(const std::string& itemId, const std::string& currentItemId) {
    const Metagame::PlayerItem item = inventory.GetPlayerItemInfo(itemId);
    // Reuses the event of ShowCardInfo: the inspected card keeps the plain keys, and the card it
    // is compared with goes under CurrentCard keys, whose presence marks a comparison.
    SendEvent("ShowCardInfo",
              Card("CurrentCard", "CurrentCardName", currentItemId)
                  .Add({{"CardName", itemId}, {"Quantity", item->CopiesOwned}, {"CardLevel", item->Level}}));
}
void AppAnalytics::EquippedNewCard(const std::string& itemId, const std::string& oldItemId, const std::string& location,
                                   bool isAutomatic) {
    // Fills the OldCard keys when there is no previous card, with quantity and level 0, so the
    // event has the same keys either way. The conditional below evaluates only the chosen side, so
    // an empty oldItemId never reaches the inventory lookup.
    const Parameters none = {{"OldCardName", Text()}, {"OldCardQuantity", 0}, {"OldCardLevel", 0}};
    SendEvent("EquippedNewCard", Card("EquippedCard", "EquippedCardName", itemId)
                                     .Add(oldItemId.empty() ? none : Card("OldCard", "OldCardName", oldItemId))
                                     .Add({{"Location", location}, {"Auto", isAutomatic}}));
}
void AppAnalytics::SendDeckCopy(int32_t toIndex, const std::string& opponentId, bool success) {
    SendEvent("CopyDeck", {{"Index", toIndex}, {"OpponentId", opponentId}, {"Successful", success}});
}

void AppAnalytics::SelectedInitialCharacter(const std::string& characterId) {
    SendEvent("SelectedInitialCharacter", {{"PlayerId", player.PublicId()}, {"CharacterId", characterId}});
}
void AppAnalytics::ChangeRegionFlag(const std::string& regionFlag) {
    SendEvent("ChangeRegionFlag", {{"regionFlag", regionFlag}});
}
void AppAnalytics::ChangeAvatar(const std::string& avatarName) {
    SendEvent("ChangeAvatar", {{"avatarName", avatarName}});
}
void AppAnalytics::JoinGuild(const std::string& guildId) { SendEvent("JoinGuild", {{"guildId", guildId}}); }
void AppAnalytics::LeaveGuild(const std::string& guildId) { SendEvent("LeaveGuild", {{"guildId", guildId}}); }

void AppAnalytics::RankingChangeAfterMatch(int32_t oldPosition, int32_t newPosition) {
    SendEvent("RankingChangeAfterMatch", Parameters({{"NewRanking", newPosition}, {"OldRanking", oldPosition}})
                                             .Add(PlayerLeague())
                                             .Add({{"TimeUntilLeagueFinishes", league.LeagueSecondsLeft()},
                                                   {"MatchCount", player.TotalMatches()},
                                                   {"HighestUnlockedTour", HighestTour().TourId},
                                                   {"PlayerTrophies", player.Trophies()}}));
}

// The old league comes in as arguments because league is read as the next one, so the call belongs
// after league has moved on. A player going from league A to B passes A, and B is found for
// PlayerNextLeague. Ranking is likewise whatever league holds at that moment.
AppAnalytics::Parameters AppAnalytics::LeagueStanding(int32_t playersInLeague, const std::string& oldLeagueType,
                                                      const std::string& oldLeagueId, bool advanced) const {
    return {{"Ranking", league.PlayerCurrentPosition()},
            {"TotalWinnings", player.Wins()},
            {"TotalPlayersInLeague", playersInLeague},
            {"PlayerLeague", oldLeagueType},
            {"PlayerLeagueId", oldLeagueId},
            {"Advanced", advanced},
            {"PlayerNextLeague", league.Type()},
            {"PlayerNextLeagueId", league.GetCurrentLeague().LeagueId}};
}
void AppAnalytics::ShowLeagueStandingWithPrize(int32_t playersInLeague, const std::string& oldLeagueType,
                                               const std::string& oldLeagueId, bool advanced) {
    // Sends the same event and fields as the variant without a prize, so a change to
    // LeagueStanding reaches both.
    SendEvent("ShowLeagueStanding", LeagueStanding(playersInLeague, oldLeagueType, oldLeagueId, advanced));
}
void AppAnalytics::ShowLeagueStandingWithoutPrize(int32_t playersInLeague, const std::string& oldLeagueType,
                                                  const std::string& oldLeagueId, bool advanced) {
    SendEvent("ShowLeagueStanding", LeagueStanding(playersInLeague, oldLeagueType, oldLeagueId, advanced));
}

void AppAnalytics::ReplaySaw(const std::string& replayId) { SendEvent("ReplaySaw", {{"ReplayId", replayId}}); }
void AppAnalytics::ReplayShared(const std::string& replayId, const std::string& channel) {
    SendEvent("ReplayShared", {{"ReplayId", replayId}, {"Channel", channel}});
}
void AppAnalytics::ShowRatingPopUp(const std::string& location, int32_t victories) {
    SendEvent("ShowRatingPopUp", {{"Location", location}, {"Victories", victories}});
}
void AppAnalytics::ClickedRatingPopUp(bool pressedYes) {
    SendEvent("ClickedRatingPopUp", {{"PressedYes", pressedYes}});
}
void AppAnalytics::ClickedInvite() { SendEvent("ClickedInviteFriend", GetCommonParameters(), true); }

}  // namespace Analytics
