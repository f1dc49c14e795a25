#pragma once

#include "metagame/clients/BackendClient.h"
#include "metagame/clients/shop/IPurchaseKeeper.h"
#include "metagame/clients/shop/IStore.h"
#include "platform/scene/Ref.h"

namespace Metagame {

// Replaces the platform's store on machines that don't have one. The back-end simulates the payments, which works only
// in test mode.
class LocalStore final : public IStore, public IPurchaseKeeper, public BackendClient, public Platform::Tracked {
public:
    explicit LocalStore(Services services) : BackendClient(std::move(services)) {}

    void LoadProducts(const std::vector<std::string>& skus, std::function<void(const Prices&)> loaded) override;
    void Buy(const std::string& sku, std::function<void(const std::string&)> success, std::function<void()> cancelled,
             std::function<void(const std::string&)> failure) override;
    void LoadUnfinished(std::function<void(const std::vector<Purchase>&)> loaded) override;

private:
    // Pays for a product. It is safe to repeat this with the same purchaseId, because the back-end then counts only one
    // purchase.
    void Pay(const std::string& sku, const std::string& purchaseId, std::function<void(const std::string&)> success,
             std::function<void(const std::string&)> failure);
};

}  // namespace Metagame
