#pragma once

#include "metagame/caches/CacheServices.h"
#include "metagame/caches/MetagameCache.h"
#include "metagame/caches/account/LifetimeEvents.h"
#include "model/shop/PlayerRechargePromotionConfig.h"

namespace Metagame {

// The player's progress in the recharge promotion, which rewards players for spending money.
class IPlayerRechargePromotionCacheReadonly : public ICacheDelegate<IPlayerRechargePromotionCacheReadonly> {
public:
    virtual bool IsPlayerRechargePromotionAvailable() const = 0;
    virtual float GetReceivesNum() const = 0;  // how much money the player has spent
    virtual bool HasReawrdCliamedByTarget(float target) const = 0;
    virtual bool HasRewardAvailable() const = 0;
    // Returns the number of rewards that the player can claim now. If there are any, also sets HighestMeetStepTarget to
    // the amount of money that the last of them requires.
    virtual int32_t GetCountOfRewardAvailable() = 0;

    // The next four functions remember whether the player has seen the promotion and its button today.
    virtual bool HasSeenPlayerRechargePromotion() const = 0;
    virtual void MarkSeenPlayerRechargePromotion() = 0;
    virtual bool HasSeenButtonRechargePromotion() const = 0;
    virtual void MarkSeenButtonRechargePromotion() = 0;
    // Whether the player has seen the list of rewards. Becomes false again when HighestMeetStepTarget changes, for
    // example because the player has unlocked another reward.
    virtual bool HasSeenScrollerRechargePromotion() const = 0;
    virtual void MarkSeenScrollerRechargePromotion() = 0;
};

class PlayerRechargePromotionCache : public MetagameCache<IPlayerRechargePromotionCacheReadonly> {
public:
    // `config` and `player` must outlive the cache.
    PlayerRechargePromotionCache(const PlayerRechargePromotionConfig& config, const Player& player,
                                 const CacheServices& services)
        : config(config), clock(services.Clock), lifetimeEvents(services.Preferences, player) {}

    // Updates the cache without notifying the observers. If `data` is null or empty, the promotion isn't available to
    // the player.
    void UpdateCache(const boost::json::value& data) override;
    void RefreshCache(const boost::json::value& data);
    float HighestMeetStepTarget() const { return highestMeetStepTarget; }
    // Notifies the observers, so that they update their badges.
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
    std::string HighestStep() const;  // contains the promotion's id, because other promotions can have the same steps

    const PlayerRechargePromotionConfig& config;
    const Utils::IClockUtil& clock;
    LifetimeEvents lifetimeEvents;
    float highestMeetStepTarget = 0.0f;
    float countPrice = 0.0f;
    std::vector<float> receives;  // the amounts of money for which the player has claimed the reward
    bool isInitialized = false;
};

}  // namespace Metagame
