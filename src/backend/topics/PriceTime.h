#pragma once

#include "backend/topics/Services.h"

namespace Backend {

// How old a request may be when it arrives, because the client may have to reconnect first.
inline constexpr std::chrono::minutes LongestWay{10};

// Returns the time at which the player has seen the price, according to the request, but at most ten minutes ago. A
// promotion may end while the request is on its way.
Marrowvale::DateTime PriceTime(const Services& services, const Routes::Body& body);

}  // namespace Backend
