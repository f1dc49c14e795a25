#pragma once

#include "backend/topics/Services.h"

namespace Backend {

// Requests may take so long, until a lost connection is found again.
inline constexpr std::chrono::minutes LongestWay{10};

// When the player has seen the price that he pays, as his request says: a promotion may end while that is on its way.
// He is believed within the longest way.
Marrowvale::DateTime PriceTime(const Services& services, const Routes::Body& body);

}  // namespace Backend
