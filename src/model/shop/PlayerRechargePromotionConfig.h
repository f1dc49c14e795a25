#pragma once

#include <vector>

#include "model/MetagameConfig.h"
#include "model/shop/PackRewardInfo.h"
#include "model/shop/Promotions.h"

namespace Metagame {

struct RechargeStepData {
    float Target = 0.0f;  // how much money the player must spend, in dollars
    PackRewardInfo Reward;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("target", self.Target);
        visit("rewards", self.Reward);
    }
};

// A promotion that gives players rewards for spending money in the shop.
class PlayerRechargePromotionConfig : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;

    const std::string& ID() const { return id; }
    const std::string& AssetId() const { return assetId; }  // the ID of its PromotionAsset
    Marrowvale::DateTime StartAt() const { return period.StartDate; }
    Marrowvale::DateTime EndAt() const { return period.EndDate; }
    bool IsRunning(Marrowvale::DateTime now) const { return period.IsRunning(now); }
    const std::vector<RechargeStepData>& Steps() const { return steps; }

private:
    std::string id, assetId;
    PromotionPeriod period;
    std::vector<RechargeStepData> steps;
};

}  // namespace Metagame
