#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace Marrowvale {

struct ScreenServices;

// All permanent prices and the quantities that players get for them. Promotions and daily deals aren't included,
// because their screens update themselves.
class PriceList {
public:
    explicit PriceList(const ScreenServices& services);

    // Whether a price or quantity in this list has changed or no longer exists.
    bool IsOutdated(const PriceList& now) const;

private:
    std::map<std::string, std::vector<int32_t>> prices;
};

}  // namespace Marrowvale
