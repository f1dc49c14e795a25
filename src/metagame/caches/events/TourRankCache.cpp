/*
 * Stores the player's current tour rank data and limits how often its tutorial popup appears,
 * using persistent per-day and total counters.
 */
#include "metagame/caches/events/TourRankCache.h"

#include "core/util/SimpleJson.h"

namespace Metagame {

using Utils::Get;

void TourRankCache::UpdateCache(const boost::json::value& data) {
    // Null data keeps the previous info and notifies nobody.
    if (data.is_null()) return;
    const auto& json = Utils::Convert<boost::json::object>(data);
    info = PlayerTourRankInfo{Get<std::string>(json, "leaderboardId"), Get<std::string>(json, "type"),
                              Marrowvale::ToEpoch(Get<Marrowvale::DateTime>(json, "validUntil"))};
    NotifyObservers();
}

bool TourRankCache::ShouldShowTourRankTutorialPopup() const {
    return !lifetimeEvents.IsTodayHasSeen(SeenTutorial, clock) &&
           lifetimeEvents.GetLongData(SeenCount) < SEEN_MAX_COUNT;
}

// Call this once per display: it blocks the popup for today and counts towards SEEN_MAX_COUNT.
void TourRankCache::MarkShownTourRankTutorialPopup() {
    lifetimeEvents.MarkToday(SeenTutorial, clock);
    lifetimeEvents.SetLongData(SeenCount, lifetimeEvents.GetLongData(SeenCount) + 1);
}

}  // namespace Metagame
