#pragma once

#include "metagame/caches/account/LifetimeEvents.h"
#include "model/matches/TourConfig.h"

namespace Marrowvale {

// The last tour whose opening a player has seen on this device.
class UITourUnlockMemory {
public:
    // What is open to him when he first comes is no news.
    UITourUnlockMemory(Metagame::LifetimeEvents events, const Metagame::UITourInfoHolder& highestUnlocked)
        : events(std::move(events)) {
        InitSavedValue(highestUnlocked.TourId);
    }

    void InitSavedValue(const std::string& tourId) {
        if (events.GetStringData(LastSeen).empty()) MarkLastSeen(tourId);
    }
    bool LastSeenOtherThan(const std::string& tourId) const {
        const std::string seen = events.GetStringData(LastSeen);
        return !seen.empty() && seen != tourId;
    }
    void MarkLastSeen(const std::string& tourId) { events.SetStringData(LastSeen, tourId); }

private:
    static constexpr const char* LastSeen = "last_tour_unlock_seen";
    Metagame::LifetimeEvents events;
};

}  // namespace Marrowvale
