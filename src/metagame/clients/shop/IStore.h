#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Metagame {

// Sells products for real money. The platform's own store stands behind it. It calls back on the main thread.
class IStore {
public:
    // Prices as players read them, by product.
    using Prices = std::map<std::string, std::string>;

    virtual ~IStore() = default;
    // Of products that it does not know there is no price.
    virtual void LoadProducts(const std::vector<std::string>& skus, std::function<void(const Prices&)> loaded) = 0;
    // The receipt proves the payment to the back-end.
    virtual void Buy(const std::string& sku, std::function<void(const std::string& receipt)> success,
                     std::function<void()> cancelled, std::function<void(const std::string& reason)> failure) = 0;
};

}  // namespace Metagame
