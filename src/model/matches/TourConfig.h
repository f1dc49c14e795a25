#pragma once

#include <optional>
#include <string>
#include <vector>

#include "model/MetagameConfig.h"
#include "model/matches/TourInfo.h"
#include "model/shop/PackRewardInfo.h"

namespace Metagame {

// One rung of the ladder of arenas. Amounts are in coins.
struct UITourInfoHolder {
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
    std::optional<PackRewardInfo> UnlockReward;

    // By their numbers alone.
    friend bool operator<(const UITourInfoHolder& a, const UITourInfoHolder& b) { return a.TourNumber < b.TourNumber; }
    friend bool operator>(const UITourInfoHolder& a, const UITourInfoHolder& b) { return b < a; }
    friend bool operator<=(const UITourInfoHolder& a, const UITourInfoHolder& b) { return !(b < a); }
    friend bool operator>=(const UITourInfoHolder& a, const UITourInfoHolder& b) { return !(a < b); }
};

// The ladder, from the practice tour upwards.
class TourConfig : public MetagameConfig {
public:
    static constexpr const char* kFirstNonPracticeTour = "Tour1";

    void UpdateConfig(const boost::json::object& data) override;

    const std::vector<UITourInfoHolder>& GetTours() const { return tours; }
    size_t GetPracticeTours() const { return tours.empty() ? 0 : 1; }  // how many are ahead of the others
    // An empty tour where there is none: for an id that is not on the ladder, or without a configuration.
    UITourInfoHolder GetPractice() const { return tours.empty() ? UITourInfoHolder() : tours.front(); }
    UITourInfoHolder GetTourById(const std::string& tourId) const;
    UITourInfoHolder GetTourByNumber(int32_t number) const;
    std::string GetTourNameKey(const std::string& tourId) const { return GetTourById(tourId).TourNameKey; }
    static std::string GetFirstNonPracticeTourID() { return kFirstNonPracticeTour; }

    // The place on the ladder; an unknown tour is at -1, below all others.
    int32_t GetTourIndex(const std::string& tourId) const;
    bool IsTourHigherThan(const std::string& a, const std::string& b) const {
        return GetTourIndex(a) > GetTourIndex(b);
    }
    bool IsTourEqualOrHigherThan(const std::string& a, const std::string& b) const { return !IsTourLowerThan(a, b); }
    bool IsTourLowerThan(const std::string& a, const std::string& b) const { return GetTourIndex(a) < GetTourIndex(b); }
    bool IsTourEqualOrLowerThan(const std::string& a, const std::string& b) const { return !IsTourHigherThan(a, b); }

    // The highest that the trophies reach.
    UITourInfoHolder GetHighestUnlockedTour(int32_t trophies) const;
    // The highest that the player may enter and can pay, going up from the first, which he gets in any case.
    UITourInfoHolder GetHighestAffordableUnlockedTour(const TourInfos& infoPerTour, int64_t softCurrency) const;
    int32_t GetTotalWinTrophiesLimit() const;

private:
    std::vector<UITourInfoHolder> tours;
};

}  // namespace Metagame
