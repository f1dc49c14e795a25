#pragma once

#include "core/time/DateTime.h"
#include "metagame/caches/MetagameCache.h"
#include "model/passes/PassCardConfig.h"

namespace Metagame {

// The player's progress in a pass. In a pass, players collect points and unlock one reward after another.
struct PassCardInfo {
    bool Enabled = false;
    Marrowvale::DateTime StartDate, EndDate;
    int32_t DailyScore = 0;
    int32_t TotalScore = 0;
    bool HasExtraReward = false;  // whether the player has bought the pass, which unlocks its extra rewards
    // The steps whose rewards the player has claimed. Each step is identified by the number of points that it requires.
    std::vector<int32_t> ReceivedRewards, ReceivedExtraRewards;
    bool IsNewConfig = false;  // whether the newer of the pass's two sets of rewards applies
    int32_t Cycle = 0;

    static PassCardInfo FromJson(const boost::json::object& json);
};

class IPassCardCacheReadonly : public ICacheDelegate<IPassCardCacheReadonly> {
public:
    virtual const PassCardInfo& GetPassCardByType(PassCardType type) const = 0;
    const PassCardInfo& LoginPassCard() const { return GetPassCardByType(PassCardType::LOGIN); }
    // The quest pass offers different rewards in each cycle. Returns the index of the cycle that offers this outfit, or
    // -1 if there is none.
    virtual int32_t GetPassCardCycleBySkin(const std::string& skinId) const = 0;
};

class PassCardCache : public MetagameCache<IPassCardCacheReadonly> {
public:
    // `config` must outlive the cache.
    explicit PassCardCache(const PassCardConfig& config) : config(config) {}

    // Updates the player's progress in the login pass or in the quest pass. `data` describes one of the two. Does
    // nothing if `data` is null or this pass isn't enabled.
    void UpdateCache(const boost::json::value& data) override;
    // Adds points to a pass, up to its limits per day and per cycle.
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
