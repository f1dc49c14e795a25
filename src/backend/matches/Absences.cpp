#include "backend/matches/Absences.h"

#include <algorithm>

namespace Backend {

using Marrowvale::TimeSpan;

namespace {

constexpr TimeSpan FirstPause = std::chrono::seconds(15);
constexpr TimeSpan LongestPause = std::chrono::minutes(15);
constexpr TimeSpan Memory = std::chrono::hours(1);

}  // namespace

void Absences::Note(const std::string& publicId, Marrowvale::DateTime now) {
    std::erase_if(absences, [&](const auto& entry) { return now - entry.second.since > Memory; });
    const auto [entry, isFirst] = absences.try_emplace(publicId, Absence{now, FirstPause});
    if (!isFirst) entry->second = {now, std::min(2 * entry->second.pause, LongestPause)};
}

TimeSpan Absences::PauseOf(const std::string& publicId, Marrowvale::DateTime now) const {
    const auto entry = absences.find(publicId);
    if (entry == absences.end()) return {};
    return std::max(entry->second.since + entry->second.pause - now, TimeSpan());
}

void Absences::NoteSpoilt(const std::string& publicId, bool isHisFault, Marrowvale::DateTime now) {
    std::erase_if(spoilt, [&](const auto& entry) { return now - entry.second.since > Memory; });
    spoilt[publicId] = {now, isHisFault};
}

bool Absences::TakeBot(const std::string& publicId, Marrowvale::DateTime now) {
    const auto entry = spoilt.find(publicId);
    if (entry == spoilt.end()) return false;
    const bool isRecent = now - entry->second.since <= Memory;
    if (!isRecent || !entry->second.isHisFault) spoilt.erase(entry);
    return isRecent;
}

}  // namespace Backend
