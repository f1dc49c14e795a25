#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace Marrowvale {

struct ScreenServices;

// What all costs that is for sale at any time, and what it brings. Promotions and the cards of the day have screens
// that follow them.
class PriceList {
public:
    explicit PriceList(const ScreenServices& services);

    // Something costs or brings something else now, or is gone.
    bool IsOutdated(const PriceList& now) const;

private:
    std::map<std::string, std::vector<int32_t>> prices;
};

}  // namespace Marrowvale
