#pragma once

#include "backend/topics/Services.h"

namespace Backend {

// The maximum age of a request when it arrives. The client might have to reconnect before it can send the request.
inline constexpr std::chrono::minutes MaxRequestAge{10};

// Returns the time at which the player saw the price, according to the request. If that was more than ten minutes ago,
// returns the time ten minutes ago. Look for promotions at the returned time, because a promotion might end while the
// request is on its way.
Marrowvale::DateTime PriceTime(const Services& services, const Routes::Body& body);

}  // namespace Backend
