#pragma once

#include <optional>
#include <string>
#include <vector>

#include "model/MetagameConfig.h"
#include "model/matches/TourInfo.h"
#include "model/shop/PackRewardInfo.h"

namespace Metagame {

// A tour: an arena with its entry fee, prize and trophies. Prize and fee are in coins.
struct UITourInfoHolder {
    std::string TourId;
    std::string TourNameKey;
    int32_t TourNumber = 0;  // starts at 1; the practice tour is 0
    int32_t Prize = 0;
    int32_t EntryFee = 0;
    int32_t MinTrophies = 0;  // trophies that unlock the tour
    int32_t WinTrophies = 0;
    int32_t LossTrophies = 0;
    int32_t WinTrophiesLimit = 0;
    int32_t LossesToRelock = 0;
    bool IsPractice = false;
    std::optional<PackRewardInfo> UnlockReward;

    // Compare tours only by their number.
    friend bool operator<(const UITourInfoHolder& a, const UITourInfoHolder& b) { return a.TourNumber < b.TourNumber; }
    friend bool operator>(const UITourInfoHolder& a, const UITourInfoHolder& b) { return b < a; }
    friend bool operator<=(const UITourInfoHolder& a, const UITourInfoHolder& b) { return !(b < a); }
    friend bool operator>=(const UITourInfoHolder& a, const UITourInfoHolder& b) { return !(a < b); }
};

// All tours in ascending order, starting with the practice tour.
class TourConfig : public MetagameConfig {
public:
    static constexpr const char* kFirstNonPracticeTour = "Tour1";

    void UpdateConfig(const boost::json::object& data) override;

    const std::vector<UITourInfoHolder>& GetTours() const { return tours; }
    size_t GetPracticeTours() const { return tours.empty() ? 0 : 1; }  // the number of practice tours, which come first
    // These return an empty tour if there is none with this id or number, or if there is no configuration.
    UITourInfoHolder GetPractice() const { return tours.empty() ? UITourInfoHolder() : tours.front(); }
    UITourInfoHolder GetTourById(const std::string& tourId) const;
    UITourInfoHolder GetTourByNumber(int32_t number) const;
    std::string GetTourNameKey(const std::string& tourId) const { return GetTourById(tourId).TourNameKey; }
    static std::string GetFirstNonPracticeTourID() { return kFirstNonPracticeTour; }

    // Returns the tour's position in the list, or -1 for an unknown tour, which makes it lower than all others.
    int32_t GetTourIndex(const std::string& tourId) const;
    bool IsTourHigherThan(const std::string& a, const std::string& b) const {
        return GetTourIndex(a) > GetTourIndex(b);
    }
    bool IsTourEqualOrHigherThan(const std::string& a, const std::string& b) const { return !IsTourLowerThan(a, b); }
    bool IsTourLowerThan(const std::string& a, const std::string& b) const { return GetTourIndex(a) < GetTourIndex(b); }
    bool IsTourEqualOrLowerThan(const std::string& a, const std::string& b) const { return !IsTourHigherThan(a, b); }

    // Returns the highest tour that these trophies unlock.
    UITourInfoHolder GetHighestUnlockedTour(int32_t trophies) const;
    // Returns the highest tour that the player has unlocked and can pay for. Stops at the first tour that they can't
    // enter, but always returns at least the first one after practice.
    UITourInfoHolder GetHighestAffordableUnlockedTour(const TourInfos& infoPerTour, int64_t softCurrency) const;
    int32_t GetTotalWinTrophiesLimit() const;

private:
    std::vector<UITourInfoHolder> tours;
};

}  // namespace Metagame
