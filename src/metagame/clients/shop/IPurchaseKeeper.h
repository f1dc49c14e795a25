#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Metagame {

// Implemented by stores that remember each purchase until the player has received the product, even if the game is
// closed before that.
class IPurchaseKeeper {
public:
    struct Purchase {
        std::string productSku, receipt;
    };

    virtual ~IPurchaseKeeper() = default;
    virtual void LoadUnfinished(std::function<void(const std::vector<Purchase>&)> loaded) = 0;
};

}  // namespace Metagame
