#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Metagame {

// Implemented by stores that remember each purchase until the player has received it, even if the game ends before
// that.
class IPurchaseKeeper {
public:
    struct Purchase {
        std::string productSku, receipt;
    };

    virtual ~IPurchaseKeeper() = default;
    virtual void LoadUnfinished(std::function<void(const std::vector<Purchase>&)> loaded) = 0;
};

}  // namespace Metagame
