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
    struct Purchase {
        std::string productSku;
        std::string receipt;  // proves the payment to the back-end
    };

    virtual ~IStore() = default;
    // Of products that it does not know there is no price.
    virtual void LoadProducts(const std::vector<std::string>& skus, std::function<void(const Prices&)> loaded) = 0;
    virtual void Buy(const std::string& sku, std::function<void(const std::string& receipt)> success,
                     std::function<void()> cancelled, std::function<void(const std::string& reason)> failure) = 0;

    // What has been paid is kept by the store until the player has received it, whatever comes in between.
    virtual void LoadUnfinished(std::function<void(const std::vector<Purchase>&)> loaded) = 0;
    virtual void Finish(const std::string& receipt) = 0;
};

}  // namespace Metagame
