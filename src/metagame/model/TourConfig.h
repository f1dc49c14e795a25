#pragma once

#include <string>
#include <vector>

#include "metagame/model/MetagameConfig.h"

namespace Metagame {

// One rung of the ladder of arenas. Amounts are in coins.
struct Tour {
    std::string TourId;
    std::string TourNameKey;
    int32_t TourNumber = 0;  // from 1; the practice tour is 0
    int32_t Prize = 0;
    int32_t EntryFee = 0;
    int32_t MinTrophies = 0;  // that unlock it
    int32_t WinTrophies = 0;
    int32_t LossTrophies = 0;
    int32_t WinTrophiesLimit = 0;
    int32_t LossesToRelock = 0;
    bool IsPractice = false;
};

// The ladder, from the practice tour upwards.
class TourConfig : public MetagameConfig {
public:
    static constexpr const char* kFirstNonPracticeTour = "Tour1";

    void UpdateConfig(const boost::json::object& data) override;

    const std::vector<Tour>& GetTours() const { return tours; }
    // An empty tour for an id that is not on the ladder.
    Tour GetTourById(const std::string& tourId) const;
    // The highest that the trophies reach. Without a configuration it is an empty tour.
    Tour GetHighestUnlockedTour(int32_t trophies) const;

private:
    std::vector<Tour> tours;
};

}  // namespace Metagame
