#pragma once

#include <string>
#include <vector>

#include "core/util/OrderedMap.h"
#include "model/cards/ItemTypes.h"

namespace Metagame {

// What a rank gets at the end of a ranking.
struct TournamentRewardInfo {
    int32_t Rank = 0;
    int32_t SoftCurrency = 0;
    int32_t HardCurrency = 0;
    Utils::OrderedMap<ItemRarity, int32_t> Items;  // cards of chance, by their rarity
    Utils::OrderedMap<std::string, int32_t> FixedItems;

    // Between two rewards, from 0 to 1. Cards that only the lesser one has don't count.
    static TournamentRewardInfo Between(int32_t rank, const TournamentRewardInfo& min, const TournamentRewardInfo& max,
                                        float t);
    static int32_t Calculate(int32_t min, int32_t max, float t);

    int32_t TotalItems() const;  // without the fixed ones
    int32_t GetItemAmount(ItemRarity rarity) const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("softCurrency", self.SoftCurrency);
        visit("hardCurrency", self.HardCurrency);
        visit("items", self.Items);
        visit("fixedItems", self.FixedItems);
    }
};

// Ranks from the best to the worst, between whose rewards those of the others lie.
struct TournamentRewardRangeInfo {
    int32_t StartRank = 0;
    int32_t EndRank = 0;
    TournamentRewardInfo MinReward;  // of the worst rank
    TournamentRewardInfo MaxReward;  // of the best

    TournamentRewardInfo GetReward(int32_t rank) const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("startRank", self.StartRank);
        visit("endRank", self.EndRank);
        visit("minReward", self.MinReward);
        visit("maxReward", self.MaxReward);
    }
};

// The rewards of a whole ranking. An empty table pays nothing.
class RankRewards {
public:
    RankRewards() = default;
    explicit RankRewards(std::vector<TournamentRewardRangeInfo> ranges);

    const std::vector<TournamentRewardRangeInfo>& RewardRanges() const { return ranges; }
    int32_t MinRank() const { return ranges.empty() ? 0 : ranges.front().StartRank; }
    int32_t MaxRank() const { return ranges.empty() ? -1 : ranges.back().EndRank; }
    // Ranks ahead of the table, and those behind it or in a gap, are taken for the nearest that it has.
    TournamentRewardRangeInfo GetRewardRange(int32_t rank) const;
    TournamentRewardInfo GetReward(int32_t rank) const { return GetRewardRange(rank).GetReward(rank); }
    std::vector<TournamentRewardInfo> GetRewards() const;  // of every rank of the table

private:
    std::vector<TournamentRewardRangeInfo> ranges;  // by their best rank
};

}  // namespace Metagame
