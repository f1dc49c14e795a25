/*
 * Simulates the coming weeks to find events that return under an old id. ReadEvents loads the
 * three event files as they are at a given date and reduces each event to its id and joining time;
 * CheckEventIds compares these with the last occurrence from the same file.
 */
#include "backend/EventIds.h"

#include <algorithm>
#include <map>

#include "model/events/Bullseye.h"
#include "model/events/TournamentInfo.h"
#include "model/shop/PlayerRechargePromotionConfig.h"
#include "platform/data/DataError.h"

namespace Backend {

namespace {

// An event, and the time in which players can join it.
struct Event {
    std::string id;
    int64_t opening, end;
};

// Reads the weekly and monthly events. Returns them by the names of their files.
std::map<std::string, Event> ReadEvents(const Metagame::LocalConfigClient& files, const Utils::IClockUtil& clock) {
    const auto bullseye = Metagame::BullseyeInfo::FromJson(files.Read("Bullseye"));
    const Metagame::TournamentInfo tournament(files.Read("Tournament"), clock);
    Metagame::PlayerRechargePromotionConfig recharge;
    recharge.UpdateConfig(files.Read("RechargePromotion"));
    // For the first two events, the latest start and the earliest end count: a start at 100,
    // opening at 120, closing at 180 and end at 200 give 120 to 180. A tournament needs at least
    // one round here.
    return {{"Bullseye",
             {bullseye.Id, std::max(bullseye.StartTime, bullseye.OpenTime),
              std::min(bullseye.CloseTime, bullseye.EndTime)}},
            {"Tournament",
             {tournament.Id, std::max(tournament.TeaserTime, tournament.Rounds.front().StartTime),
              std::min(tournament.Rounds.back().StartTime, tournament.RemovalTime)}},
            {"RechargePromotion",
             {recharge.ID(), Marrowvale::ToEpoch(recharge.StartAt()), Marrowvale::ToEpoch(recharge.EndAt())}}};
}

}  // namespace

void CheckEventIds(const Metagame::LocalConfigClient::ReadFile& readFile, Marrowvale::DateTime now,
                   const Utils::IClockUtil& clock) {
    constexpr std::chrono::weeks Week(1);
    std::map<std::string, Event> latest;
    for (auto date = now; date <= now + 5 * Week; date += Week) {
        for (const auto& [file, event] : ReadEvents({readFile, date}, clock)) {
            if (event.opening >= event.end) continue;  // it doesn't take place in this week
            const auto former = latest.find(file);
            // An event that lasts several weeks is read repeatedly with the same id, which is
            // fine. After 10 to 40, reading 10 to 40 again passes because 40 is later than 10, but
            // 50 to 80 with the same id throws.
            if (former != latest.end() && former->second.id == event.id && former->second.end <= event.opening)
                throw Platform::DataError(file +
                                          ".json: id: must be new each time, such as \"cup@monday\" for a weekly event "
                                          "or \"cup@month\" for a monthly one");
            latest.insert_or_assign(file, event);
        }
    }
}

}  // namespace Backend
