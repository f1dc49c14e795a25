#pragma once

#include <set>

#include "metagame/clients/BackendClient.h"
#include "metagame/clients/shop/IStore.h"
#include "platform/data/Fields.h"
#include "platform/scene/Ref.h"

namespace Metagame {

class CacheCollection;
struct PackRewardInfo;
struct PurchaseReward;

// Handles purchases for real money, one at a time. The store's receipt is saved on the device, and sent to the back-end
// repeatedly until there is a reply, even after a restart. The back-end accepts each receipt only once.
class Purchases final : public BackendClient, public Platform::Tracked {
public:
    // Create this object after the account has been loaded. It immediately redeems all saved receipts, and does this
    // again after each login. `store` must outlive this object.
    Purchases(Services services, IStore& store);

    bool IsWaiting() const { return isWaiting; }
    Platform::Event<bool> WaitingChanged;
    Platform::Event<> LoadedProducts;

    // Returns what the player would currently get for this product. When players buy gems for the first time, they get
    // twice as many. Later purchases include the bonus of the currency promotion, if there is one. Throws a DataError
    // if the shop doesn't sell the product.
    static PackRewardInfo GetPackReward(const CacheCollection& caches, const std::string& sku);
    // Buys a product. Does nothing while another purchase is in progress. When `success` is called, the caches already
    // contain the reward.
    void Buy(const std::string& sku, Success<const PurchaseReward&> success, Success<> failure, Success<> cancelled);
    // Reloads the recharge promotion, which rewards players for spending money.
    void RefreshRecharge();

private:
    struct Receipt {
        std::string productSku, receipt;

        FIELDS(productSku, receipt)
    };
    using Receipts = std::vector<Receipt>;

    void LoadProducts();
    void LoadNewProducts();
    void RedeemOpen();
    void SetWaiting(bool waiting);
    // Returns a callback that completes a redeemed purchase and then calls `success`, which can be empty.
    Success<const PurchaseReward&> Receiver(const Receipt& receipt, Success<const PurchaseReward&> success);
    void RefreshOffers(const std::string& sku);
    void Redeem(const Receipt& receipt, Success<const PurchaseReward&> success, Success<> failure,
                bool isRepeated = false);
    void OnRefused(const Receipt& receipt, const std::string& code, Success<const PurchaseReward&> success,
                   Success<> failure, bool isRepeated);
    static PurchaseReward Grant(ClientServices& at, const std::string& sku, const PackRewardInfo& reward);

    static Receipts Read(const ClientServices& services);
    static void Write(const ClientServices& services, const Receipts& receipts);
    static void Forget(const ClientServices& services, const Receipt& receipt);

    IStore& store;
    bool isWaiting = false;
    std::set<std::string> receiptsUnderWay;
    const Platform::Subscription loads, shops;
};

}  // namespace Metagame
