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

// The number of coins that players of a certain tour get for a step of a battle pass. If the step's reward contains
// coins, this number replaces the number in the reward.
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
    int32_t Target = 0;  // number of points that a player needs for this step
    PackRewardInfo Reward;
    PackRewardInfo ExtraReward;  // only for players who bought the pass

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("target", self.Target);
        visit("rewards", self.Reward);
        visit("extraRewards", self.ExtraReward);
    }
};

// A battle pass: players collect points to get the rewards on its reward track. Each cycle of the pass uses the next
// reward track. After the last track, the first one is used again.
struct PassCardConfigInfo {
    using Cycle = std::vector<PassCardRewardInfo>;

    PassCardType Type = PassCardType::LOGIN;
    Marrowvale::DateTime StartDate, EndDate;
    bool IsNewConfig = false;
    int32_t DurationDays = 0;
    int32_t DailyLimit = 0;  // maximum number of points per day; TotalLimit is for the whole cycle
    int32_t TotalLimit = 0;
    BuyInfo PassCardBuyInfo, NewPassCardBuyInfo;
    int32_t ConverRate = 0;  // price of a missing point, in gems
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
    // Returns null if there is no pass of this type.
    const PassCardConfigInfo* GetPassCardConfigByType(PassCardType type) const { return passCards.Find(type); }
    bool IsPassCardEnableByType(PassCardType type, Marrowvale::DateTime now) const;
    std::vector<int32_t> GetPassCardScrollTatgetsByType(PassCardType type, int32_t cycle) const;
    std::string GetPassCardAssetIdByType(PassCardType type, int32_t cycle) const;

    // Returns the total of all rewards that only buyers of the pass get. The list has one entry for each kind of
    // reward.
    std::vector<PackRewardInfo> GetTotalExtraReward(PassCardType type, bool isNewConfig, const std::string& tourId,
                                                    int32_t cycle) const;
    // Returns the total coins, gems and cards for the steps after nowLevel, up to and including maxLevel. This includes
    // the rewards that only buyers of the pass get.
    std::vector<PackRewardInfo> GetTotalReward(PassCardType type, bool isNewConfig, const std::string& tourId,
                                               int32_t cycle, int32_t nowLevel, int32_t maxLevel) const;

private:
    const PassCardConfigInfo::Cycle& StepsOf(PassCardType type, bool isNewConfig, int32_t cycle) const;

    Utils::OrderedMap<std::string, PassCardCoinsMapInfo> coinsMap;
    Utils::OrderedMap<PassCardType, PassCardConfigInfo> passCards;
};

}  // namespace Metagame
