/*
 * Keeps an optional event in step with incoming messages: a complete event replaces it and a
 * partial update patches it, while local calls adjust tickets and highscore in between. Without an
 * event, the functions that read or adjust it return nullopt or do nothing.
 */
#include "metagame/caches/events/BullseyeCache.h"

#include <algorithm>

#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;
using Utils::GetWithDefault;

void BullseyeCache::UpdateCache(const boost::json::value& data) {
    const object& json = Utils::Convert<object>(data);
    const object* event = Utils::FindObject(json, "bullseye");
    const object* update = Utils::FindObject(json, "bullseyeupdate");
    if (event) {
        // Parsing is finished before the first member changes, so a value that fails to convert
        // leaves the previous event, packs and modes untouched.
        auto newPacks = GetWithDefault(*event, "ticketPacks", std::vector<BullseyeTicketPack>());
        auto newModes = GetWithDefault(*event, "gameMode", std::vector<BullseyeGameMode>());
        bullseye = BullseyeInfo::FromJson(*event);
        ticketPacks = std::move(newPacks);
        gameModes = std::move(newModes);
    }
    // A "bullseye" key without an object ends the event. The exchange yields the old value, so a
    // repeated closing message doesn't count as a change.
    const bool isClosed = !event && json.contains("bullseye") && std::exchange(bullseye, std::nullopt);
    // Comes after the replacement, so that a message with both parts patches the new event.
    if (update && bullseye) ApplyUpdate(*update);
    if (event || update || isClosed) NotifyObservers();
}

void BullseyeCache::ApplyUpdate(const object& update) {
    bullseye->Active = GetWithDefault(update, "active", bullseye->Active);
    bullseye->Tickets = GetWithDefault(update, "tickets", bullseye->Tickets);
    bullseye->TicketsFree = GetWithDefault(update, "ticketsFree", bullseye->TicketsFree);
    bullseye->MatchCount = GetWithDefault(update, "matches", bullseye->MatchCount);
    bullseye->Highscore = GetWithDefault(update, "highscore", bullseye->Highscore);
    if (const object* reward = Utils::FindObject(update, "reward")) {
        // A negative index turns into a huge size_t, so the bounds check below rejects it too.
        const auto mode = static_cast<size_t>(GetWithDefault(*reward, "gameMode", 0));
        const auto index = static_cast<size_t>(GetWithDefault(*reward, "rewardIndex", 0));
        if (mode >= gameModes.size() || index >= gameModes[mode].Rewards.size()) return;
        gameModes[mode].Rewards[index].State = GetWithDefault(*reward, "rewardState", BullseyeRewards::StateLocked);
    }
}

std::optional<Marrowvale::DateTime> BullseyeCache::GetStartDate() const {
    return bullseye ? std::optional(bullseye->StartDate()) : std::nullopt;
}

std::optional<Marrowvale::DateTime> BullseyeCache::GetEndDate() const {
    return bullseye ? std::optional(bullseye->EndDate()) : std::nullopt;
}

void BullseyeCache::SetSeenNewEvent(bool seen) {
    if (bullseye) lifetimeEvents.MarkSeen(NewEventKey(), seen);
}

void BullseyeCache::SpendTicket() {
    if (!bullseye) return;
    // With 1 free and 5 bought tickets, the first call leaves 0 and 5, the second 0 and 4.
    int32_t& tickets = bullseye->TicketsFree > 0 ? bullseye->TicketsFree : bullseye->Tickets;
    if (tickets > 0) --tickets;
}

void BullseyeCache::AddTickets(int32_t count) {
    if (count < 1 || !bullseye) return;
    bullseye->Tickets += count;
    NotifyObservers();
    AddedTickets(bullseye->Tickets);
}

void BullseyeCache::UpdateHighscore(int32_t score) {
    if (bullseye) bullseye->Highscore = std::max(bullseye->Highscore, score);
}

}  // namespace Metagame
