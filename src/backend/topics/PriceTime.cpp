#include "backend/topics/PriceTime.h"

#include <algorithm>

#include "core/util/SimpleJson.h"

namespace Backend {

Marrowvale::DateTime PriceTime(const Services& services, const Routes::Body& body) {
    const int64_t now = Marrowvale::ToEpoch(services.Now());
    const int64_t earliest = Marrowvale::ToEpoch(services.Now() - MaxRequestAge);
    return Marrowvale::FromEpoch(std::clamp(Utils::GetWithDefault(body, "priceSeenAt", now), earliest, now));
}

}  // namespace Backend
