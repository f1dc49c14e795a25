#pragma once

#include "metagame/caches/account/LifetimeEvents.h"
#include "model/matches/TourConfig.h"

namespace Marrowvale {

// Remembers on this device which arena was last announced to the player as unlocked.
class UITourUnlockMemory {
public:
    // If the player uses this device for the first time, marks their highest unlocked arena as announced. They might
    // already know this arena from another device.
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
