#pragma once

#include <string>

#include "metagame/caches/events/BullseyeCache.h"
#include "model/text/MetagameUtil.h"

namespace Marrowvale {

// Returns true if the player can no longer play the Bullseye event. Players who have bought or won tickets can still
// play for a while after the event has closed.
inline bool IsBullseyeOver(const Metagame::BullseyeCache& cache) {
    return cache.GetTeaserTimeLeft() <= 0 && !cache.CanPlay();
}

// Returns a text for players that says when the Bullseye event starts, or how much time is left to play.
inline std::string BullseyeTime(const Metagame::BullseyeCache& cache, const Localization& texts) {
    const auto event = cache.CurrentBullseye();
    if (!event) return texts.GetLocalizedString("activity_look_forward_to", {});
    const auto say = [&texts](const char* key, int64_t seconds) {
        return texts.GetLocalizedString(
            key, {Metagame::MetagameUtil::PrettyStringFromSecondsFull(std::chrono::seconds(seconds), texts)});
    };
    if (IsBullseyeOver(cache)) return texts.GetLocalizedString("bullseye_is_over", {});
    const int64_t toOpening = cache.GetTeaserTimeLeft(), toClosing = cache.EventTimeLeft();
    if (toOpening > 0) return say("bullseye_time_to_start", toOpening);
    if (toClosing > 0) return say("bullseye_remaining_time", toClosing);
    return say("bullseye_expiring_tickets", toClosing + event->EndTime - event->CloseTime);
}

}  // namespace Marrowvale
