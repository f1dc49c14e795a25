#include "metagame/caches/account/LifetimeEvents.h"

#include <algorithm>

#include "platform/data/ParseNumber.h"

namespace Metagame {

namespace {

// Formats the current day like "2026-01-05T00:00:00", regardless of the language.
std::string DayOf(const Utils::IClockUtil& clock) {
    return Marrowvale::FormatSortable(std::chrono::floor<std::chrono::days>(clock.ToDateTime()));
}

}  // namespace

bool LifetimeEvents::HasSeen(const std::string& eventName) const { return preferences.GetInt(Wrap(eventName)) == 1; }

bool LifetimeEvents::HasSeen(Names eventNames) const {
    return std::ranges::all_of(eventNames, [&](const std::string& name) { return HasSeen(name); });
}

bool LifetimeEvents::HasSeenAny(Names eventNames) const {
    return std::ranges::any_of(eventNames, [&](const std::string& name) { return HasSeen(name); });
}

void LifetimeEvents::MarkSeen(const std::string& eventName, bool seen) { MarkSeen(Names(&eventName, 1), seen); }

void LifetimeEvents::MarkSeen(Names eventNames, bool seen) {
    for (const std::string& name : eventNames) preferences.SetInt(Wrap(name), seen);
    preferences.Save();
}

void LifetimeEvents::SetStringData(const std::string& eventName, const std::string& data) {
    preferences.SetString(Wrap(eventName), data);
    preferences.Save();
}

std::string LifetimeEvents::GetStringData(const std::string& eventName) const {
    return preferences.GetString(Wrap(eventName));
}

void LifetimeEvents::SetLongData(const std::string& eventName, int64_t data) {
    SetStringData(eventName, std::to_string(data));
}

int64_t LifetimeEvents::GetLongData(const std::string& eventName) const {
    return Platform::ParseNumber<int64_t>(GetStringData(eventName)).value_or(0);
}

void LifetimeEvents::ClearEvent(const std::string& eventName) {
    preferences.DeleteKey(Wrap(eventName));
    preferences.Save();
}

void LifetimeEvents::MarkToday(const std::string& eventName, const Utils::IClockUtil& clock) {
    SetStringData(eventName, DayOf(clock));
}

bool LifetimeEvents::IsTodayHasSeen(const std::string& eventName, const Utils::IClockUtil& clock) const {
    const std::string text = GetStringData(eventName);
    if (text.empty()) return false;
    const auto date = Marrowvale::ParseDateTime(text);
    return !date || Marrowvale::ToOffsetDay(*date) == Marrowvale::ToOffsetDay(clock.ToDateTime());
}

std::string LifetimeEvents::DailyEventName(const std::string& eventName, const Utils::IClockUtil& clock) {
    return eventName + DayOf(clock);
}

}  // namespace Metagame
