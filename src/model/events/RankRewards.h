#pragma once

#include <string>
#include <vector>

#include "core/util/OrderedMap.h"
#include "model/cards/ItemTypes.h"

namespace Metagame {

// The reward for one rank when a ranking closes.
struct TournamentRewardInfo {
    int32_t Rank = 0;
    int32_t SoftCurrency = 0;
    int32_t HardCurrency = 0;
    Utils::OrderedMap<ItemRarity, int32_t> Items;  // number of random cards per rarity
    Utils::OrderedMap<std::string, int32_t> FixedItems;

    // Interpolates between two rewards; t is from 0 to 1. Cards that only the smaller reward contains are left out.
    static TournamentRewardInfo Between(int32_t rank, const TournamentRewardInfo& min, const TournamentRewardInfo& max,
                                        float t);
    static int32_t Calculate(int32_t min, int32_t max, float t);

    int32_t TotalItems() const;  // only the random ones
    int32_t GetItemAmount(ItemRarity rarity) const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("softCurrency", self.SoftCurrency);
        visit("hardCurrency", self.HardCurrency);
        visit("items", self.Items);
        visit("fixedItems", self.FixedItems);
    }
};

// A range of ranks, from the best to the worst. The rewards between them are interpolated.
struct TournamentRewardRangeInfo {
    int32_t StartRank = 0;
    int32_t EndRank = 0;
    TournamentRewardInfo MinReward;  // for the worst rank
    TournamentRewardInfo MaxReward;  // for the best rank

    TournamentRewardInfo GetReward(int32_t rank) const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("startRank", self.StartRank);
        visit("endRank", self.EndRank);
        visit("minReward", self.MinReward);
        visit("maxReward", self.MaxReward);
    }
};

// The rewards for all ranks of a ranking. Without any ranges, there are no rewards.
class RankRewards {
public:
    RankRewards() = default;
    explicit RankRewards(std::vector<TournamentRewardRangeInfo> ranges);

    const std::vector<TournamentRewardRangeInfo>& RewardRanges() const { return ranges; }
    int32_t MinRank() const { return ranges.empty() ? 0 : ranges.front().StartRank; }
    int32_t MaxRank() const { return ranges.empty() ? -1 : ranges.back().EndRank; }
    // If no range contains this rank, returns the first range for better ranks, and the last one for all others.
    TournamentRewardRangeInfo GetRewardRange(int32_t rank) const;
    TournamentRewardInfo GetReward(int32_t rank) const { return GetRewardRange(rank).GetReward(rank); }
    std::vector<TournamentRewardInfo> GetRewards() const;  // one per rank

private:
    std::vector<TournamentRewardRangeInfo> ranges;  // sorted by StartRank
};

}  // namespace Metagame
