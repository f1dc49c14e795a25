/*
 * Gives the debugging tools a full set of functions to call, all with empty bodies except for two
 * that concern the queue. No request is sent and no cache changes, so a tool can call these
 * functions in any order and with any arguments.
 */
#pragma once

#include "core/util/OrderedMap.h"
#include "metagame/clients/BackendClient.h"

namespace Metagame {

// Changes the player's state for the debugging tools. No back-end supports this yet, so the functions do nothing and
// never call their callbacks.
class CheatsClient final : public BackendClient {
public:
    explicit CheatsClient(Services services) : BackendClient(std::move(services)) {}

    // Returns the real queue that all clients share, so changes made through it affect their
    // requests too. The function can be const because only the pointer to the services is
    // constant, not the queue itself.
    ClientQueue& Queue() const { return services->queue; }
    // Always zero, even while requests are waiting in the queue that Queue returns.
    int GetQueueSize() const { return 0; }

    using OnDone = const Success<>&;
    // Code that continues only in its callback stops here, because the callback is neither called
    // nor stored. The same holds for the functions below that take one.
    void SkipTutorial(OnDone) {}
    void SkipTutorialStep(OnDone) {}
    void GiveCoins(int32_t) {}
    void GiveGems(int32_t) {}
    void GiveWins(int32_t) {}
    void GiveLosses(int32_t) {}
    void GiveTrophies(int32_t) {}
    void GiveChest(const std::string& /*bagType*/) {}
    void GiveVictoryChest() {}
    void UnlockFreeAndVictoryChest() {}
    void UnlockNextTour(OnDone) {}
    void UnlockAllTours(OnDone) {}
    void ReallocateTours(const Utils::OrderedMap<std::string, int32_t>& /*trophies*/, OnDone) {}
    void ResetInAppMigrations(OnDone) {}
    void ConsumeActiveString(OnDone) {}
    void ConsumeAllActiveString(OnDone) {}
    void IncreaseCardLevel(ItemType) {}
    void DecreaseCardLevel(ItemType) {}
    void IncreaseAllCardsLevel(std::optional<ItemType> = {}) {}
    void DecreaseAllCardsLevel(std::optional<ItemType> = {}) {}
    void UnlockAllCards(OnDone, bool /*withSkins*/) {}
    void UnlockAllCardsOnMaxLevel(OnDone, bool /*withSkins*/) {}
    void UnlockPremadeDecks(OnDone) {}
    void LockCurrentCharacter(OnDone) {}
    void ChangeLeague(const std::string& /*leagueId*/, OnDone, const Success<const std::string&>&) {}
    void ChangeToNextLeague(OnDone, const Success<const std::string&>&) {}
    void AddPlayerToTournament(OnDone) {}
    void AddWinOnTournament(OnDone) {}
    void AddRandomWinOnTournament(OnDone) {}
    void DeleteActiveQuests(OnDone) {}
    void FillQuestChest(OnDone) {}
    void SetQuestScoreByListIndex(int32_t /*index*/, int32_t /*score*/, OnDone) {}
    void UpdateItemNumByType(ItemType, int32_t /*amount*/, OnDone) {}
};

}  // namespace Metagame
