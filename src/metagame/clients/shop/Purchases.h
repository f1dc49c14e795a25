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
// until it replies, even after a restart. The back-end accepts each receipt only once.
class Purchases final : public BackendClient, public Platform::Tracked {
public:
    // Create this object after the account has been loaded. Redeems receipts that are left over, now and after each new
    // login. The store must outlive this object.
    Purchases(Services services, IStore& store);

    bool IsWaiting() const { return isWaiting; }
    Platform::Event<bool> WaitingChanged;
    Platform::Event<> LoadedProducts;

    // Returns the current reward of a product: twice the gems for the player's first purchase of gems, otherwise with
    // the currency promotion, if there is one. Throws a DataError if the shop doesn't sell the product.
    static PackRewardInfo GetPackReward(const CacheCollection& caches, const std::string& sku);
    // Does nothing while another purchase is in progress. The reward is already in the caches when success is called.
    void Buy(const std::string& sku, Success<const PurchaseReward&> success, Success<> failure, Success<> cancelled);
    // Reloads the recharge promotion, which rewards players for the money they have spent.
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
    // Returns a callback that finishes a redeemed purchase and then calls success, if there is one.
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
