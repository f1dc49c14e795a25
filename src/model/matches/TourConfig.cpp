/*
 * Builds the ladder of tours from JSON and answers questions about it. UpdateConfig numbers the
 * tours from 1 in array order and puts a practice tour with number 0 in front, so a tour's number
 * equals its index. The other methods rely on that order. Lookups return copies, and an empty tour
 * if nothing matches.
 */
#include "model/matches/TourConfig.h"

#include <algorithm>

#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;

namespace {

// Unlike Get, this accepts a missing key or a value that isn't a string, and returns an empty
// string. UpdateConfig can therefore label a tour before ReadTour checks the rest.
std::string TextOrNothing(const object& json, const char* key) {
    const auto* value = json.if_contains(key);
    return value && value->is_string() ? std::string(value->get_string()) : std::string();
}

UITourInfoHolder ReadTour(const object& json, int32_t number) {
    const auto& winner = Get<object>(json, "winner");
    const bool hasReward = json.contains("unlockReward");
    return {.TourId = TextOrNothing(json, "id"),
            .TourNameKey = TextOrNothing(json, "name"),
            .TourNumber = number,
            .Prize = Get<int32_t>(winner, "softCurrency"),
            .EntryFee = Get<int32_t>(Get<object>(json, "registrationFee"), "value"),
            .MinTrophies = Get<int32_t>(json, "trophiesToUnlock"),
            .WinTrophies = Get<int32_t>(winner, "trophy"),
            .LossTrophies = Get<int32_t>(Get<object>(json, "loser"), "trophy"),
            .WinTrophiesLimit = Get<int32_t>(json, "maxTrophies"),
            .LossesToRelock = Get<int32_t>(json, "lossesToRelock"),
            .IsPractice = false,
            .UnlockReward = hasReward ? std::optional(Get<PackRewardInfo>(json, "unlockReward")) : std::nullopt};
}

}  // namespace

void TourConfig::UpdateConfig(const object& data) {
    // Clearing first means that the list is empty, not outdated, if there is no content or reading
    // throws.
    tours.clear();
    const object* content = ReadHashAndContent(data);
    if (!content) return;
    std::vector<UITourInfoHolder> ladder;
    for (const auto& element : Get<boost::json::array>(*content, "tours")) {
        const object& tour = Utils::Convert<object>(element);
        const auto number = static_cast<int32_t>(ladder.size()) + 1;
        Utils::Within(TextOrNothing(tour, "id"), [&] { ladder.push_back(ReadTour(tour, number)); });
    }
    // The practice tour borrows the name of the first tour, so it can't be built without one. A
    // loaded list therefore has at least two entries.
    if (ladder.empty()) return;
    // The fields left out keep their defaults, so practice is free and needs no trophies.
    ladder.insert(ladder.begin(),
                  {.TourId = "Practice", .TourNameKey = ladder.front().TourNameKey, .IsPractice = true});
    tours = std::move(ladder);
}

int32_t TourConfig::GetTourIndex(const std::string& tourId) const {
    const auto found = std::ranges::find(tours, tourId, &UITourInfoHolder::TourId);
    return found == tours.end() ? -1 : static_cast<int32_t>(found - tours.begin());
}

UITourInfoHolder TourConfig::GetTourById(const std::string& tourId) const {
    const int32_t index = GetTourIndex(tourId);
    return index < 0 ? UITourInfoHolder() : tours[index];
}

// Number 0 finds the practice tour.
UITourInfoHolder TourConfig::GetTourByNumber(int32_t number) const {
    const auto found = std::ranges::find(tours, number, &UITourInfoHolder::TourNumber);
    return found == tours.end() ? UITourInfoHolder() : *found;
}

UITourInfoHolder TourConfig::GetHighestUnlockedTour(int32_t trophies) const {
    if (tours.empty()) return {};
    const UITourInfoHolder* highest = &tours.front();
    for (const UITourInfoHolder& tour : tours) {
        // With >=, the later of two tours with equal MinTrophies wins, so a first tour that needs
        // 0 trophies beats practice. With limits of 0, 0, 100 and 300, a player with 150 trophies
        // gets the third entry.
        if (tour.MinTrophies <= trophies && tour.MinTrophies >= highest->MinTrophies) highest = &tour;
    }
    return *highest;
}

UITourInfoHolder TourConfig::GetHighestAffordableUnlockedTour(const TourInfos& infoPerTour,
                                                              int64_t softCurrency) const {
    if (tours.empty()) return {};
    // This index exists because a list that isn't empty has a tour after practice. It is the
    // result even if the player can't enter it.
    auto highest = tours.begin() + static_cast<ptrdiff_t>(GetPracticeTours());
    for (auto tour = highest; tour != tours.end(); ++tour) {
        const TourInfo* info = infoPerTour.Find(tour->TourId);
        // A tour without progress data isn't unlocked yet. With fees of 50, 200 and 1000, 500
        // coins lead to the second of these tours, and a cheaper tour after the third would not be
        // considered.
        if (!info || info->Relocked || tour->EntryFee > softCurrency) break;
        highest = tour;
    }
    return *highest;
}

int32_t TourConfig::GetTotalWinTrophiesLimit() const {
    int32_t sum = 0;
    for (const UITourInfoHolder& tour : tours) sum += tour.WinTrophiesLimit;
    return sum;
}

}  // namespace Metagame
