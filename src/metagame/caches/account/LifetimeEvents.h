#pragma once

#include <span>
#include <string>

#include "core/time/ClockUtil.h"
#include "metagame/connection/Player.h"

namespace Metagame {

// Remembers permanently, on this device, what a player has seen, how often and when. Each player of the device has
// their own events.
class LifetimeEvents {
public:
    using Names = std::span<const std::string>;

    // The player must outlive the events.
    LifetimeEvents(Marrowvale::Preferences& preferences, const Player& player)
        : preferences(preferences), player(&player) {}
    // Shares the events between all players of this device. Their names are the complete preference keys.
    explicit LifetimeEvents(Marrowvale::Preferences& preferences) : preferences(preferences) {}

    bool HasSeen(const std::string& eventName) const;
    bool HasSeen(Names eventNames) const;  // all of them
    bool HasSeenAny(Names eventNames) const;
    void MarkSeen(const std::string& eventName, bool seen = true);
    void MarkSeen(Names eventNames, bool seen = true);

    void SetStringData(const std::string& eventName, const std::string& data);
    std::string GetStringData(const std::string& eventName) const;  // empty if there is none
    void SetLongData(const std::string& eventName, int64_t data);
    int64_t GetLongData(const std::string& eventName) const;  // 0 if there is none
    void ClearEvent(const std::string& eventName);

    // Stores the current day, in UTC.
    void MarkToday(const std::string& eventName, const Utils::IClockUtil& clock);
    // Whether the event was last marked today. Also true if the stored date is invalid.
    bool IsTodayHasSeen(const std::string& eventName, const Utils::IClockUtil& clock) const;
    // Makes the name of an event that can happen once a day.
    static std::string OfToday(const std::string& eventName, const Utils::IClockUtil& clock);

    std::string Wrap(const std::string& eventName) const {
        return player ? player->PublicId() + "_" + eventName : eventName;
    }

private:
    Marrowvale::Preferences& preferences;
    const Player* player = nullptr;
};

}  // namespace Metagame
