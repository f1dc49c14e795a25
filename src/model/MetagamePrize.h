#pragma once

#include <boost/json/fwd.hpp>
#include <cstdint>
#include <string>
#include <vector>

namespace Metagame {

struct ItemPrize {
    std::string Key;  // the ID of the card
    int32_t Quantity = 0;

    friend bool operator==(const ItemPrize&, const ItemPrize&) = default;
};

// The prize that a player gets at the end of an event.
struct MetagamePrize {
    int32_t SoftCurrency = 0;
    int32_t HardCurrency = 0;
    std::vector<ItemPrize> Items;

    // Reads the back-end's response after a player has claimed a prize. Throws a DataError if the response has no
    // "reward".
    static MetagamePrize FromJson(const boost::json::object& claim);

    // Returns the sum of both prizes. The result has only one entry for each card.
    MetagamePrize Merge(const MetagamePrize& other) const;
};

// The location of an asset, such as a picture: the asset bundle that contains it, and its name inside the bundle.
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
