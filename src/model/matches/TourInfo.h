#pragma once

#include <cstdint>
#include <string>

#include "core/util/OrderedMap.h"

namespace Metagame {

// How far a player has come in one tour.
struct TourInfo {
    int32_t Trophies = 0;
    bool Relocked = false;
    bool ClaimReward = false;

    friend bool operator==(const TourInfo&, const TourInfo&) = default;
};

// By tour, for those that the player has unlocked.
using TourInfos = Utils::OrderedMap<std::string, TourInfo>;

}  // namespace Metagame
