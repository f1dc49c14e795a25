#pragma once

#include "metagame/caches/account/LifetimeEvents.h"
#include "model/matches/TourConfig.h"

namespace Marrowvale {

// Remembers on this device which arena was last announced to the player as unlocked.
class UITourUnlockMemory {
public:
    // At the game's first start on a device, marks the highest unlocked arena as announced, because it isn't new to the
    // player.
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
