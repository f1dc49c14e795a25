#pragma once

#include "metagame/caches/CacheServices.h"
#include "metagame/caches/MetagameCache.h"
#include "metagame/caches/account/LifetimeEvents.h"
#include "model/shop/PlayerRechargePromotionConfig.h"

namespace Metagame {

// The player's progress in the promotion that rewards spending, and the rewards that they can claim.
class IPlayerRechargePromotionCacheReadonly : public ICacheDelegate<IPlayerRechargePromotionCacheReadonly> {
public:
    virtual bool IsPlayerRechargePromotionAvailable() const = 0;
    virtual float GetReceivesNum() const = 0;  // how much the player has spent
    virtual bool HasReawrdCliamedByTarget(float target) const = 0;
    virtual bool HasRewardAvailable() const = 0;
    // Returns the number of rewards that the player can claim, and remembers the highest of their steps.
    virtual int32_t GetCountOfRewardAvailable() = 0;

    // Whether the player has seen the promotion or its button today.
    virtual bool HasSeenPlayerRechargePromotion() const = 0;
    virtual void MarkSeenPlayerRechargePromotion() = 0;
    virtual bool HasSeenButtonRechargePromotion() const = 0;
    virtual void MarkSeenButtonRechargePromotion() = 0;
    // Whether the player has seen the rewards since a higher step became claimable.
    virtual bool HasSeenScrollerRechargePromotion() const = 0;
    virtual void MarkSeenScrollerRechargePromotion() = 0;
};

class PlayerRechargePromotionCache : public MetagameCache<IPlayerRechargePromotionCacheReadonly> {
public:
    // The configuration and the player must outlive the cache.
    PlayerRechargePromotionCache(const PlayerRechargePromotionConfig& config, const Player& player,
                                 const CacheServices& services)
        : config(config), clock(services.Clock), lifetimeEvents(services.Preferences, player) {}

    // Doesn't notify observers. Null ends the promotion for this player.
    void UpdateCache(const boost::json::value& data) override;
    void RefreshCache(const boost::json::value& data);
    float HighestMeetStepTarget() const { return highestMeetStepTarget; }
    // Makes observers redraw their badges.
    void NotifyObserversForChangeTipState() { NotifyObservers(); }

    bool IsPlayerRechargePromotionAvailable() const override {
        return isInitialized && config.IsRunning(clock.ToDateTime());
    }
    float GetReceivesNum() const override { return countPrice; }
    bool HasReawrdCliamedByTarget(float target) const override;
    bool HasRewardAvailable() const override;
    int32_t GetCountOfRewardAvailable() override;
    bool HasSeenPlayerRechargePromotion() const override;
    void MarkSeenPlayerRechargePromotion() override;
    bool HasSeenButtonRechargePromotion() const override;
    void MarkSeenButtonRechargePromotion() override;
    bool HasSeenScrollerRechargePromotion() const override;
    void MarkSeenScrollerRechargePromotion() override;

private:
    std::vector<float> ClaimableTargets() const;
    std::string HighestStep() const;  // includes the promotion's id, because the next one may have the same steps

    const PlayerRechargePromotionConfig& config;
    const Utils::IClockUtil& clock;
    LifetimeEvents lifetimeEvents;
    float highestMeetStepTarget = 0.0f;
    float countPrice = 0.0f;
    std::vector<float> receives;  // the targets of the claimed steps
    bool isInitialized = false;
};

}  // namespace Metagame
