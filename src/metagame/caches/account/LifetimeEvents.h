#pragma once

#include <span>
#include <string>

#include "core/time/ClockUtil.h"
#include "metagame/connection/Player.h"

namespace Metagame {

// Stores on this device which popups and other events a player has seen, so that the game still knows this after a
// restart. A text, a number or a date can be stored with each event. Players who share the device have separate events.
class LifetimeEvents {
public:
    using Names = std::span<const std::string>;

    // `player` must outlive this object.
    LifetimeEvents(Marrowvale::Preferences& preferences, const Player& player)
        : preferences(preferences), player(&player) {}
    // Creates an object for events that all players of this device share. The names of these events are used as
    // preference keys without a player's id in front.
    explicit LifetimeEvents(Marrowvale::Preferences& preferences) : preferences(preferences) {}

    bool HasSeen(const std::string& eventName) const;
    bool HasSeen(Names eventNames) const;  // whether the player has seen all of them
    bool HasSeenAny(Names eventNames) const;
    void MarkSeen(const std::string& eventName, bool seen = true);
    void MarkSeen(Names eventNames, bool seen = true);

    void SetStringData(const std::string& eventName, const std::string& data);
    std::string GetStringData(const std::string& eventName) const;  // empty if nothing was stored
    void SetLongData(const std::string& eventName, int64_t data);
    int64_t GetLongData(const std::string& eventName) const;  // 0 if nothing was stored
    void ClearEvent(const std::string& eventName);

    // Records that the event has happened today (UTC).
    void MarkToday(const std::string& eventName, const Utils::IClockUtil& clock);
    // Returns whether MarkToday was called for this event today. If the stored date is invalid, returns true.
    bool IsTodayHasSeen(const std::string& eventName, const Utils::IClockUtil& clock) const;
    // Returns the event's name with today's date appended, for events that are remembered separately for each day.
    static std::string DailyEventName(const std::string& eventName, const Utils::IClockUtil& clock);

    std::string Wrap(const std::string& eventName) const {
        return player ? player->PublicId() + "_" + eventName : eventName;
    }

private:
    Marrowvale::Preferences& preferences;
    const Player* player = nullptr;
};

}  // namespace Metagame
