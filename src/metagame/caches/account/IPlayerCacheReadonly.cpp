#include "metagame/caches/account/IPlayerCacheReadonly.h"

#include <algorithm>

namespace Metagame {

bool IPlayerCacheReadonly::HasSetName() const {
    return !Name().empty() && (NameChangeCount() > 0 || Name().find("guest") == std::string::npos);
}

float IPlayerCacheReadonly::GetWinPercentage() const {
    return TotalMatches() == 0 ? 0.0f : static_cast<float>(Wins()) / static_cast<float>(TotalMatches());
}

UITourInfoHolder IPlayerCacheReadonly::HighestUnlockedTour(const TourConfig& tourConfig) const {
    UITourInfoHolder highest;
    for (const auto& [tourId, info] : InfoPerTour()) {
        const UITourInfoHolder tour = tourConfig.GetTourById(tourId);
        if (highest.TourId.empty() || tour > highest) highest = tour;
    }
    return highest;
}

UITourInfoHolder IPlayerCacheReadonly::HighestAvailableTour(const TourConfig& tourConfig) const {
    std::vector<UITourInfoHolder> tours = tourConfig.GetTours();
    std::ranges::stable_sort(tours, {}, &UITourInfoHolder::MinTrophies);
    UITourInfoHolder highest;
    for (const UITourInfoHolder& tour : tours) {
        const TourInfo* info = InfoPerTour().Find(tour.TourId);
        if (info && !info->Relocked) {
            highest = tour;
        } else if (!tour.IsPractice) {
            break;
        }
    }
    return highest;
}

}  // namespace Metagame
