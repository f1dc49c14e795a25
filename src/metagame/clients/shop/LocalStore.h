#pragma once

#include "metagame/clients/BackendClient.h"
#include "metagame/clients/shop/IPurchaseKeeper.h"
#include "metagame/clients/shop/IStore.h"
#include "platform/scene/Ref.h"

namespace Metagame {

// A store for machines without a platform store. The back-end must be in test mode; it simulates the store and charges
// no money.
class LocalStore final : public IStore, public IPurchaseKeeper, public BackendClient, public Platform::Tracked {
public:
    explicit LocalStore(Services services) : BackendClient(std::move(services)) {}

    void LoadProducts(const std::vector<std::string>& skus, std::function<void(const Prices&)> loaded) override;
    void Buy(const std::string& sku, std::function<void(const std::string&)> success, std::function<void()> cancelled,
             std::function<void(const std::string&)> failure) override;
    void LoadUnfinished(std::function<void(const std::vector<Purchase>&)> loaded) override;

private:
    // Requests with the same purchaseId count as one purchase, so this is safe to repeat.
    void Pay(const std::string& sku, const std::string& purchaseId, std::function<void(const std::string&)> success,
             std::function<void(const std::string&)> failure);
};

}  // namespace Metagame
