#pragma once

#include <optional>
#include <string>
#include <vector>

#include "model/MetagameConfig.h"
#include "model/matches/TourInfo.h"
#include "model/shop/PackRewardInfo.h"

namespace Metagame {

// A tour: a level of the game with its own arena, entry fee, prize and trophies. The prize and the fee are in coins.
struct UITourInfoHolder {
    std::string TourId;
    std::string TourNameKey;
    int32_t TourNumber = 0;  // starts at 1; the practice tour is 0
    int32_t Prize = 0;
    int32_t EntryFee = 0;
    int32_t MinTrophies = 0;  // number of trophies that unlock the tour
    int32_t WinTrophies = 0;
    int32_t LossTrophies = 0;
    int32_t WinTrophiesLimit = 0;
    int32_t LossesToRelock = 0;
    bool IsPractice = false;
    std::optional<PackRewardInfo> UnlockReward;

    // The operators compare only the numbers of the tours.
    friend bool operator<(const UITourInfoHolder& a, const UITourInfoHolder& b) { return a.TourNumber < b.TourNumber; }
    friend bool operator>(const UITourInfoHolder& a, const UITourInfoHolder& b) { return b < a; }
    friend bool operator<=(const UITourInfoHolder& a, const UITourInfoHolder& b) { return !(b < a); }
    friend bool operator>=(const UITourInfoHolder& a, const UITourInfoHolder& b) { return !(a < b); }
};

// The configuration of all tours. They are in ascending order, starting with the practice tour.
class TourConfig : public MetagameConfig {
public:
    static constexpr const char* kFirstNonPracticeTour = "Tour1";

    void UpdateConfig(const boost::json::object& data) override;

    const std::vector<UITourInfoHolder>& GetTours() const { return tours; }
    size_t GetPracticeTours() const { return tours.empty() ? 0 : 1; }  // practice tours come first in the list
    // The next three functions return an empty tour if no tour has this ID or number, or if the configuration hasn't
    // been loaded.
    UITourInfoHolder GetPractice() const { return tours.empty() ? UITourInfoHolder() : tours.front(); }
    UITourInfoHolder GetTourById(const std::string& tourId) const;
    UITourInfoHolder GetTourByNumber(int32_t number) const;
    std::string GetTourNameKey(const std::string& tourId) const { return GetTourById(tourId).TourNameKey; }
    static std::string GetFirstNonPracticeTourID() { return kFirstNonPracticeTour; }

    // Returns the tour's position in the list. Returns -1 if the tour is unknown, so that it counts as lower than all
    // others.
    int32_t GetTourIndex(const std::string& tourId) const;
    bool IsTourHigherThan(const std::string& a, const std::string& b) const {
        return GetTourIndex(a) > GetTourIndex(b);
    }
    bool IsTourEqualOrHigherThan(const std::string& a, const std::string& b) const { return !IsTourLowerThan(a, b); }
    bool IsTourLowerThan(const std::string& a, const std::string& b) const { return GetTourIndex(a) < GetTourIndex(b); }
    bool IsTourEqualOrLowerThan(const std::string& a, const std::string& b) const { return !IsTourHigherThan(a, b); }

    // Returns the highest tour that a player with this number of trophies has unlocked.
    UITourInfoHolder GetHighestUnlockedTour(int32_t trophies) const;
    // Returns the highest tour that the player has unlocked and can pay for. Checks the tours in ascending order and
    // stops at the first one that the player can't enter. Always returns at least the first tour after the practice
    // tour.
    UITourInfoHolder GetHighestAffordableUnlockedTour(const TourInfos& infoPerTour, int64_t softCurrency) const;
    int32_t GetTotalWinTrophiesLimit() const;

private:
    std::vector<UITourInfoHolder> tours;
};

}  // namespace Metagame
