#pragma once

#include <boost/json/fwd.hpp>
#include <cstdint>
#include <string>
#include <vector>

namespace Metagame {

struct ItemPrize {
    std::string Key;  // the card's id
    int32_t Quantity = 0;

    friend bool operator==(const ItemPrize&, const ItemPrize&) = default;
};

// What an event hands out at its end.
struct MetagamePrize {
    int32_t SoftCurrency = 0;
    int32_t HardCurrency = 0;
    std::vector<ItemPrize> Items;

    // From the reply to a claim. Throws a DataError without a "reward".
    static MetagamePrize FromJson(const boost::json::object& claim);

    // Both together, with one entry for each card.
    MetagamePrize Merge(const MetagamePrize& other) const;
};

// Where a picture or a template lies.
struct AssetInfo {
    std::string Bundle;
    std::string Name;

    bool HasBundle() const { return !Bundle.empty(); }
    bool HasName() const { return !Name.empty(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("bundle", self.Bundle);
        visit("name", self.Name);
    }
    friend bool operator==(const AssetInfo&, const AssetInfo&) = default;
};

}  // namespace Metagame
