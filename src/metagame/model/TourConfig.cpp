#include "metagame/model/TourConfig.h"

#include <algorithm>

#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;

namespace {

std::string TextOrNothing(const object& json, const char* key) {
    const auto* value = json.if_contains(key);
    return value && value->is_string() ? std::string(value->get_string()) : std::string();
}

Tour ReadTour(const object& json, int32_t number) {
    const auto& winner = Get<object>(json, "winner");
    return {.TourId = TextOrNothing(json, "id"),
            .TourNameKey = TextOrNothing(json, "name"),
            .TourNumber = number,
            .Prize = Get<int32_t>(winner, "softCurrency"),
            .EntryFee = Get<int32_t>(Get<object>(json, "registrationFee"), "value"),
            .MinTrophies = Get<int32_t>(json, "trophiesToUnlock"),
            .WinTrophies = Get<int32_t>(winner, "trophy"),
            .LossTrophies = Get<int32_t>(Get<object>(json, "loser"), "trophy"),
            .WinTrophiesLimit = Get<int32_t>(json, "maxTrophies"),
            .LossesToRelock = Get<int32_t>(json, "lossesToRelock")};
}

}  // namespace

void TourConfig::UpdateConfig(const object& data) {
    tours.clear();
    if (const auto* stored = data.if_contains("hash")) hash = Utils::Detail::ToText(*stored);
    if (!data.contains("content")) return;
    for (const auto& element : Get<boost::json::array>(Get<object>(data, "content"), "tours")) {
        tours.push_back(ReadTour(Utils::Detail::Convert<object>(element), static_cast<int32_t>(tours.size()) + 1));
    }
    if (tours.empty()) return;
    tours.insert(tours.begin(), {.TourId = "Practice", .TourNameKey = tours.front().TourNameKey, .IsPractice = true});
}

Tour TourConfig::GetTourById(const std::string& tourId) const {
    const auto found = std::ranges::find(tours, tourId, &Tour::TourId);
    return found == tours.end() ? Tour() : *found;
}

Tour TourConfig::GetHighestUnlockedTour(int32_t trophies) const {
    if (tours.empty()) return {};
    const Tour* highest = &tours.front();
    for (const Tour& tour : tours) {
        if (tour.MinTrophies <= trophies && tour.MinTrophies >= highest->MinTrophies) highest = &tour;
    }
    return *highest;
}

}  // namespace Metagame
