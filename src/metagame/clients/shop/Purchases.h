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

// Purchases for real money, one at a time. The store's receipt is kept on the device and shown to the
// back-end until it answers, which may be after a restart; each counts once.
class Purchases final : public BackendClient, public Platform::Tracked {
public:
    // After the first load. Shows what receipts are left over, also after each later one. The store must outlive it.
    Purchases(Services services, IStore& store);

    bool IsWaiting() const { return isWaiting; }
    Platform::Event<bool> WaitingChanged;
    Platform::Event<> LoadedProducts;

    // What a product brings at this moment: twice the gems for the first purchase, else with the currency
    // promotion. Throws a DataError for one that the shop does not sell.
    static PackRewardInfo GetPackReward(const CacheCollection& caches, const std::string& sku);
    // Ignored while another one is under way. Its reward is in the caches when it has succeeded.
    void Buy(const std::string& sku, Success<const PurchaseReward&> success, Success<> failure, Success<> cancelled);
    // Whatever is paid brings the player nearer to the gifts for what he spends.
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
    // What belongs to every purchase, whether or not somebody waits for it.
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
