#pragma once

#include <cstdint>
#include <string>

namespace Metagame {
struct PurchaseReward;
}

namespace Analytics {

// Analytics events about completed and cancelled purchases. Report a completed purchase after the caches have been
// updated with the new balance.
class IShopAnalytics {
public:
    virtual ~IShopAnalytics() = default;

    virtual void BuyUpgrade(const std::string& itemId, int32_t softCurrencyCost, int32_t hardCurrencyCost,
                            const std::string& location) {}
    virtual void BuyCard(const std::string& itemId, int32_t hardCurrencyCost, const std::string& location,
                         bool isNewCard) {}
    virtual void BuyConsumable(const std::string& itemId, int32_t softCurrencyCost, const std::string& location,
                               bool isNewCard) {}
    virtual void BuyCoins(const std::string& itemId, int32_t hardCurrencyCost, const std::string& location) {}
    virtual void ClaimFreeGift(int32_t softCurrency, int32_t hardCurrency, const std::string& itemId,
                               const std::string& chestKey) {}
    virtual void GiftCardVar() {}
    virtual void BuyGems(const std::string& itemId, const std::string& location) {}

    virtual void CancelBuyUpgrade(const std::string& itemId, int32_t softCurrencyCost, int32_t hardCurrencyCost,
                                  const std::string& reason, const std::string& location) {}
    virtual void CancelBuyCard(const std::string& itemId, int32_t hardCurrencyCost, const std::string& reason,
                               const std::string& location) {}
    virtual void CancelBuyConsumable(const std::string& itemId, int32_t hardCurrencyCost, const std::string& reason,
                                     const std::string& location) {}
    virtual void CancelBuyCoins(const std::string& itemId, int32_t hardCurrencyCost, const std::string& reason,
                                const std::string& location) {}

    virtual void StoreContents() {}
    virtual void EnteredStore(const std::string& location) {}
    virtual void ForceRefreshStore(int32_t cost, int32_t count) {}
    virtual void ClaimUnlockTourRewards(int32_t tourNumber, const Metagame::PurchaseReward& prize) {}

    // The functions from here on are about players who have few or no racket strings left, and about the new ones that
    // the game offers them. `ranOutId` is the string that has run out, and `recommendedId` the one that the game
    // recommends. Both can be empty.
    virtual void SendNoStringsPopUpShow(const std::string& location, const std::string& ranOutId,
                                        const std::string& recommendedId) {}
    virtual void SendNoStringsPopUpClick(const std::string& location, int32_t hardCurrencyCost,
                                         const std::string& ranOutId, const std::string& recommendedId) {}
    virtual void SendNoStringsPopUpClose(const std::string& location, const std::string& ranOutId,
                                         const std::string& recommendedId) {}
    virtual void SendFreeStringsBannerShow(const std::string& location, const std::string& itemId, int32_t quantity) {}
    virtual void SendFreeStringsBannerClick(const std::string& location, const std::string& itemId, int32_t quantity) {}
    virtual void SendNylonStringsThreshold() {}
    virtual void SendTotalStringsThreshold() {}
    virtual void SendPlayerHasNoStrings() {}
};

}  // namespace Analytics
