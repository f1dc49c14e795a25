#pragma once

#include <cstdint>

namespace Metagame {

// How far a player has come in one tour.
struct TourInfo {
    int32_t Trophies = 0;
    bool Relocked = false;
    bool ClaimReward = false;

    friend bool operator==(const TourInfo&, const TourInfo&) = default;
};

}  // namespace Metagame
