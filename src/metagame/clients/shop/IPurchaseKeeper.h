#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Metagame {

// What a store is besides that remembers each purchase until the player has received it, whatever comes in between.
class IPurchaseKeeper {
public:
    struct Purchase {
        std::string productSku, receipt;
    };

    virtual ~IPurchaseKeeper() = default;
    virtual void LoadUnfinished(std::function<void(const std::vector<Purchase>&)> loaded) = 0;
};

}  // namespace Metagame
