#pragma once

#include <string>
#include <vector>

#include "core/util/OrderedMap.h"
#include "model/cards/ItemTypes.h"

namespace Metagame {

// The reward that the player with this rank gets when a ranking closes.
struct TournamentRewardInfo {
    int32_t Rank = 0;
    int32_t SoftCurrency = 0;
    int32_t HardCurrency = 0;
    Utils::OrderedMap<ItemRarity, int32_t> Items;  // number of random cards of each rarity
    Utils::OrderedMap<std::string, int32_t> FixedItems;

    // Interpolates between two rewards. `t` is 0 for the smaller reward and 1 for the larger one. Cards that only the
    // smaller reward contains are left out.
    static TournamentRewardInfo Between(int32_t rank, const TournamentRewardInfo& min, const TournamentRewardInfo& max,
                                        float t);
    static int32_t Calculate(int32_t min, int32_t max, float t);

    int32_t TotalItems() const;  // counts only random cards
    int32_t GetItemAmount(ItemRarity rarity) const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("softCurrency", self.SoftCurrency);
        visit("hardCurrency", self.HardCurrency);
        visit("items", self.Items);
        visit("fixedItems", self.FixedItems);
    }
};

// The rewards for a range of ranks. The best and the worst rank have fixed rewards, and the rewards for the ranks
// between them are interpolated.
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

// The rewards for all ranks of a ranking. If there are no ranges, nobody gets a reward.
class RankRewards {
public:
    RankRewards() = default;
    explicit RankRewards(std::vector<TournamentRewardRangeInfo> ranges);

    const std::vector<TournamentRewardRangeInfo>& RewardRanges() const { return ranges; }
    int32_t MinRank() const { return ranges.empty() ? 0 : ranges.front().StartRank; }
    int32_t MaxRank() const { return ranges.empty() ? -1 : ranges.back().EndRank; }
    // Returns the range that contains this rank. For a rank that is better than all ranges, returns the first range.
    // For any other rank without a range, returns the last one.
    TournamentRewardRangeInfo GetRewardRange(int32_t rank) const;
    TournamentRewardInfo GetReward(int32_t rank) const { return GetRewardRange(rank).GetReward(rank); }
    std::vector<TournamentRewardInfo> GetRewards() const;  // one reward for each rank

private:
    std::vector<TournamentRewardRangeInfo> ranges;  // sorted by StartRank
};

}  // namespace Metagame
