#pragma once

#include <cstdint>
#include <string>

#include "core/util/OrderedMap.h"

namespace Metagame {

// A player's progress in one tour.
struct TourInfo {
    int32_t Trophies = 0;
    bool Relocked = false;
    bool ClaimReward = false;

    friend bool operator==(const TourInfo&, const TourInfo&) = default;
};

// The tours that a player has unlocked, by tour ID.
using TourInfos = Utils::OrderedMap<std::string, TourInfo>;

}  // namespace Metagame
