#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace Marrowvale {

struct ScreenServices;

// A snapshot of all permanent prices, and of the quantities that players get for them. Promotions and daily deals
// aren't included, because the screens that show them update themselves.
class PriceList {
public:
    explicit PriceList(const ScreenServices& services);

    // Returns whether any price or quantity in this list has changed or is missing in the list `now`.
    bool IsOutdated(const PriceList& now) const;

private:
    std::map<std::string, std::vector<int32_t>> prices;
};

}  // namespace Marrowvale
