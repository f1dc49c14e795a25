#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Metagame {

// Interface to the platform's store, which sells products for real money. Callbacks run on the main thread.
class IStore {
public:
    // Maps product ids to prices, formatted for players.
    using Prices = std::map<std::string, std::string>;

    virtual ~IStore() = default;
    // Products that the store doesn't know are left out of the result.
    virtual void LoadProducts(const std::vector<std::string>& skus, std::function<void(const Prices&)> loaded) = 0;
    // On success, passes the receipt that proves the payment to the back-end.
    virtual void Buy(const std::string& sku, std::function<void(const std::string& receipt)> success,
                     std::function<void()> cancelled, std::function<void(const std::string& reason)> failure) = 0;
};

}  // namespace Metagame
