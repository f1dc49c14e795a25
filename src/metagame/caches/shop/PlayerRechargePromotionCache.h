#pragma once

#include "metagame/caches/CacheServices.h"
#include "metagame/caches/MetagameCache.h"
#include "metagame/caches/account/LifetimeEvents.h"
#include "model/shop/PlayerRechargePromotionConfig.h"

namespace Metagame {

// How far the player's spending has come in the promotion, and what he may claim for it.
class IPlayerRechargePromotionCacheReadonly : public ICacheDelegate<IPlayerRechargePromotionCacheReadonly> {
public:
    virtual bool IsPlayerRechargePromotionAvailable() const = 0;
    virtual float GetReceivesNum() const = 0;  // what he has spent
    virtual bool HasReawrdCliamedByTarget(float target) const = 0;
    virtual bool HasRewardAvailable() const = 0;
    // Also remembers the highest step of these.
    virtual int32_t GetCountOfRewardAvailable() = 0;

    // Today.
    virtual bool HasSeenPlayerRechargePromotion() const = 0;
    virtual void MarkSeenPlayerRechargePromotion() = 0;
    virtual bool HasSeenButtonRechargePromotion() const = 0;
    virtual void MarkSeenButtonRechargePromotion() = 0;
    // Since a higher step can be claimed.
    virtual bool HasSeenScrollerRechargePromotion() const = 0;
    virtual void MarkSeenScrollerRechargePromotion() = 0;
};

class PlayerRechargePromotionCache : public MetagameCache<IPlayerRechargePromotionCacheReadonly> {
public:
    // The configuration and the player must outlive the cache.
    PlayerRechargePromotionCache(const PlayerRechargePromotionConfig& config, const Player& player,
                                 const CacheServices& services)
        : config(config), clock(services.Clock), lifetimeEvents(services.Preferences, player) {}

    // Silent. Null ends the promotion for this player.
    void UpdateCache(const boost::json::value& data) override;
    void RefreshCache(const boost::json::value& data);
    float HighestMeetStepTarget() const { return highestMeetStepTarget; }
    // Lets the badges be drawn anew.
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
    std::string HighestStep() const;  // with its promotion, as the next one may have the same steps

    const PlayerRechargePromotionConfig& config;
    const Utils::IClockUtil& clock;
    LifetimeEvents lifetimeEvents;
    float highestMeetStepTarget = 0.0f;
    float countPrice = 0.0f;
    std::vector<float> receives;  // the targets of the steps that were claimed
    bool isInitialized = false;
};

}  // namespace Metagame
