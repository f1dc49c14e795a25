#pragma once

#include "backend/topics/Services.h"

namespace Backend {

// How long a request may be on its way. Requests can be late, because a client that has lost the connection sends them
// after reconnecting.
inline constexpr std::chrono::minutes MaxRequestAge{10};

// Returns when the player saw the price. The request contains this time, but a time more than ten minutes ago counts as
// ten minutes ago. Use the prices and promotions of the returned time, because a promotion might end while the request
// is on its way.
Marrowvale::DateTime PriceTime(const Services& services, const Routes::Body& body);

}  // namespace Backend
