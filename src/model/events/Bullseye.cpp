#include "model/events/Bullseye.h"

#include "core/util/SimpleJson.h"
#include "model/text/MetagameUtil.h"

namespace Metagame {

using boost::json::object;
using Utils::GetWithDefault;

BullseyeInfo BullseyeInfo::FromJson(const object& json) {
    const auto time = [&](const char* key) {
        return Utils::Within(key, [&] { return MetagameUtil::SecondsSinceStringDate(GetWithDefault(json, key, "")); });
    };
    return {.Active = GetWithDefault(json, "active", false),
            .Tickets = GetWithDefault(json, "tickets", 0),
            .TicketsFree = GetWithDefault(json, "ticketsFree", 0),
            .MatchCount = GetWithDefault(json, "matches", 0),
            .Highscore = GetWithDefault(json, "highscore", 0),
            .Id = GetWithDefault(json, "id", ""),
            .Name = GetWithDefault(json, "name", ""),
            .StartTime = time("startDate"),
            .OpenTime = time("openDate"),
            .CloseTime = time("closeDate"),
            .EndTime = time("endDate")};
}

namespace BullseyeExtensionUtil {

bool IsAvailable(const BullseyeInfo& event, const IClockUtil& clock) {
    const int64_t now = clock.Now();
    return now >= event.StartTime && (now <= event.CloseTime || (now <= event.EndTime && event.Tickets > 0));
}

bool IsActive(const BullseyeInfo& event, const IClockUtil& clock) {
    const int64_t now = clock.Now();
    const bool isOpen = now >= event.OpenTime && (now < event.CloseTime || (now < event.EndTime && event.Tickets > 0));
    return event.Active && isOpen;
}

bool EventCanStart(const BullseyeInfo& event, const IClockUtil& clock) {
    const int64_t now = clock.Now();
    return !event.Active && now >= event.OpenTime && now < event.CloseTime;
}

bool IsTeaserTime(const BullseyeInfo& event, const IClockUtil& clock) { return clock.Now() + 5 <= event.OpenTime; }

bool IsLastDays(const BullseyeInfo& event, const IClockUtil& clock) {
    const int64_t now = clock.Now();
    return now >= event.CloseTime - MetagameUtil::SecondsInADay && now <= event.EndTime;
}

}  // namespace BullseyeExtensionUtil

}  // namespace Metagame
