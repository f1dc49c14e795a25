#pragma once

#include "backend/topics/Services.h"

namespace Backend {

// When the player has seen the price that he pays, as his request says: a promotion may end while that is on its way.
// He is believed for some minutes, in which a lost connection is found again.
Marrowvale::DateTime PriceTime(const Services& services, const Routes::Body& body);

}  // namespace Backend
