#pragma once

#include "core/time/DateTime.h"
#include "metagame/caches/MetagameCache.h"
#include "model/passes/PassCardConfig.h"

namespace Metagame {

// How far the player has come with a pass.
struct PassCardInfo {
    bool Enabled = false;
    Marrowvale::DateTime StartDate, EndDate;
    int32_t DailyScore = 0;
    int32_t TotalScore = 0;
    bool HasExtraReward = false;  // he has bought it
    // The targets of the steps that he has claimed.
    std::vector<int32_t> ReceivedRewards, ReceivedExtraRewards;
    bool IsNewConfig = false;  // which set of tracks it has
    int32_t Cycle = 0;

    static PassCardInfo FromJson(const boost::json::object& json);
};

class IPassCardCacheReadonly : public ICacheDelegate<IPassCardCacheReadonly> {
public:
    virtual const PassCardInfo& GetPassCardByType(PassCardType type) const = 0;
    const PassCardInfo& LoginPassCard() const { return GetPassCardByType(PassCardType::LOGIN); }
    // In which cycle of the quest pass there is this outfit; -1 for none.
    virtual int32_t GetPassCardCycleBySkin(const std::string& skinId) const = 0;
};

class PassCardCache : public MetagameCache<IPassCardCacheReadonly> {
public:
    // The configuration must outlive the cache.
    explicit PassCardCache(const PassCardConfig& config) : config(config) {}

    // Of one pass. One that is not enabled changes nothing.
    void UpdateCache(const boost::json::value& data) override;
    // Adds as much as the limits of the day and of the cycle allow.
    void IncreaseScore(PassCardType type, int32_t score);

    const PassCardInfo& GetPassCardByType(PassCardType type) const override {
        return type == PassCardType::QUESTS ? questPassCard : loginPassCard;
    }
    int32_t GetPassCardCycleBySkin(const std::string& skinId) const override;

private:
    const PassCardConfig& config;
    PassCardInfo loginPassCard;
    PassCardInfo questPassCard;
};

}  // namespace Metagame
