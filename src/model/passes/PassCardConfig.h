#pragma once

#include <optional>
#include <vector>

#include "core/time/DateTime.h"
#include "core/util/OrderedMap.h"
#include "model/MetagameConfig.h"
#include "model/shop/BuyInfo.h"
#include "model/shop/PackRewardInfo.h"

namespace Metagame {

enum class PassCardType : int32_t { LOGIN, QUESTS };

// The coins that the steps of a pass give players of one tour. If a step's reward contains coins, players get this
// number of coins instead.
struct PassCardCoinsMapInfo {
    int32_t Reward = 0;
    int32_t ExtraReward = 0;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("reward", self.Reward);
        visit("extraReward", self.ExtraReward);
    }
};

struct PassCardRewardInfo {
    int32_t Target = 0;  // score that reaches this step
    PackRewardInfo Reward;
    PackRewardInfo ExtraReward;  // only for players who bought the pass

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("target", self.Target);
        visit("rewards", self.Reward);
        visit("extraRewards", self.ExtraReward);
    }
};

// A pass with its tracks of rewards. Each cycle uses the next track, and after the last track, the first one is used
// again.
struct PassCardConfigInfo {
    using Cycle = std::vector<PassCardRewardInfo>;

    PassCardType Type = PassCardType::LOGIN;
    Marrowvale::DateTime StartDate, EndDate;
    bool IsNewConfig = false;
    int32_t DurationDays = 0;
    int32_t DailyLimit = 0;  // most points per day; TotalLimit is for the whole cycle
    int32_t TotalLimit = 0;
    BuyInfo PassCardBuyInfo, NewPassCardBuyInfo;
    int32_t ConverRate = 0;  // price in gems of each missing point
    int32_t ConvertLimitDays = 0;
    int32_t BattlePointReward = 0;
    std::vector<Cycle> PassCardRewardDatas, NewPassCardRewardDatas;
    std::vector<std::vector<int32_t>> ScrollShowTargets;
    std::vector<std::string> PassCardAssets;  // never empty

    static PassCardConfigInfo FromJson(const boost::json::object& json);

    bool Enable(Marrowvale::DateTime now) const { return StartDate < now && now < EndDate; }
    const BuyInfo& GetBuyInfo(bool isNewConfig) const { return isNewConfig ? NewPassCardBuyInfo : PassCardBuyInfo; }
    const std::vector<Cycle>& GetPassCardRewards(bool isNewConfig) const {
        return isNewConfig ? NewPassCardRewardDatas : PassCardRewardDatas;
    }
    const Cycle& GetPassCardRewardDatas(bool isNewConfig, int32_t cycle) const;
};

class PassCardConfig : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;

    PassCardCoinsMapInfo GetCoinsMapDataByTourId(const std::string& tourId) const;
    // Returns null if there is no such pass.
    const PassCardConfigInfo* GetPassCardConfigByType(PassCardType type) const { return passCards.Find(type); }
    bool IsPassCardEnableByType(PassCardType type, Marrowvale::DateTime now) const;
    std::vector<int32_t> GetPassCardScrollTatgetsByType(PassCardType type, int32_t cycle) const;
    std::string GetPassCardAssetIdByType(PassCardType type, int32_t cycle) const;

    // Returns the rewards that only buyers of the pass get, with one entry for each kind of reward.
    std::vector<PackRewardInfo> GetTotalExtraReward(PassCardType type, bool isNewConfig, const std::string& tourId,
                                                    int32_t cycle) const;
    // Returns the coins, gems and cards of the steps after nowLevel, up to maxLevel. Includes the rewards that only
    // buyers of the pass get.
    std::vector<PackRewardInfo> GetTotalReward(PassCardType type, bool isNewConfig, const std::string& tourId,
                                               int32_t cycle, int32_t nowLevel, int32_t maxLevel) const;

private:
    const PassCardConfigInfo::Cycle& StepsOf(PassCardType type, bool isNewConfig, int32_t cycle) const;

    Utils::OrderedMap<std::string, PassCardCoinsMapInfo> coinsMap;
    Utils::OrderedMap<PassCardType, PassCardConfigInfo> passCards;
};

}  // namespace Metagame
