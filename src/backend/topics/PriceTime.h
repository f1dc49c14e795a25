#pragma once

#include "backend/topics/Services.h"

namespace Backend {

// The maximum age of a request when it arrives. A request can be old if the client had to reconnect before sending it.
inline constexpr std::chrono::minutes MaxRequestAge{10};

// Returns when the player saw the price, according to the request, but at most ten minutes ago. Use the promotions of
// that time, because a promotion might end while the request is on its way.
Marrowvale::DateTime PriceTime(const Services& services, const Routes::Body& body);

}  // namespace Backend
