#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Metagame {

// The platform's store, which sells products for real money. All callbacks run on the main thread.
class IStore {
public:
    // Maps product ids to prices, which are formatted for display.
    using Prices = std::map<std::string, std::string>;

    virtual ~IStore() = default;
    // Loads the prices of these products. Products that the store doesn't know are missing from the result.
    virtual void LoadProducts(const std::vector<std::string>& skus, std::function<void(const Prices&)> loaded) = 0;
    // Sells a product to the player. Calls `success` with a receipt, which proves to the back-end that the player has
    // paid.
    virtual void Buy(const std::string& sku, std::function<void(const std::string& receipt)> success,
                     std::function<void()> cancelled, std::function<void(const std::string& reason)> failure) = 0;
};

}  // namespace Metagame
