#include "model/events/RankRewards.h"

#include <algorithm>
#include <numeric>

#include "platform/math/Mathf.h"

namespace Metagame {

namespace {

template <class K>
Utils::OrderedMap<K, int32_t> Merge(const Utils::OrderedMap<K, int32_t>& min, const Utils::OrderedMap<K, int32_t>& max,
                                    float t) {
    Utils::OrderedMap<K, int32_t> merged;
    for (const auto& [key, most] : max) {
        const int32_t* least = min.Find(key);
        merged[key] = TournamentRewardInfo::Calculate(least ? *least : 0, most, t);
    }
    return merged;
}

}  // namespace

TournamentRewardInfo TournamentRewardInfo::Between(int32_t rank, const TournamentRewardInfo& min,
                                                   const TournamentRewardInfo& max, float t) {
    return {.Rank = rank,
            .SoftCurrency = Calculate(min.SoftCurrency, max.SoftCurrency, t),
            .HardCurrency = Calculate(min.HardCurrency, max.HardCurrency, t),
            .Items = Merge(min.Items, max.Items, t),
            .FixedItems = Merge(min.FixedItems, max.FixedItems, t)};
}

int32_t TournamentRewardInfo::Calculate(int32_t min, int32_t max, float t) {
    const auto difference = static_cast<float>(int64_t{max} - min);
    return Platform::Mathf::TruncateToInt(difference * Platform::Mathf::Clamp01(t) + static_cast<float>(min));
}

int32_t TournamentRewardInfo::TotalItems() const {
    return std::accumulate(Items.begin(), Items.end(), 0,
                           [](int32_t sum, const auto& item) { return sum + item.second; });
}

int32_t TournamentRewardInfo::GetItemAmount(ItemRarity rarity) const {
    const int32_t* amount = Items.Find(rarity);
    return amount ? *amount : 0;
}

TournamentRewardInfo TournamentRewardRangeInfo::GetReward(int32_t rank) const {
    if (StartRank == EndRank || rank < StartRank) return MaxReward;
    if (rank > EndRank) return MinReward;
    const float t = static_cast<float>(rank - EndRank) / static_cast<float>(StartRank - EndRank);
    return TournamentRewardInfo::Between(rank, MinReward, MaxReward, t);
}

RankRewards::RankRewards(std::vector<TournamentRewardRangeInfo> rangesInAnyOrder)
    : ranges(std::move(rangesInAnyOrder)) {
    for (TournamentRewardRangeInfo& range : ranges) {
        range.MinReward.Rank = range.EndRank;
        range.MaxReward.Rank = range.StartRank;
    }
    std::ranges::stable_sort(ranges, {}, &TournamentRewardRangeInfo::StartRank);
}

TournamentRewardRangeInfo RankRewards::GetRewardRange(int32_t rank) const {
    if (ranges.empty()) return {};
    const auto found = std::ranges::find_if(
        ranges, [&](const auto& range) { return range.StartRank <= rank && rank <= range.EndRank; });
    if (found != ranges.end()) return *found;
    return rank < MinRank() ? ranges.front() : ranges.back();
}

std::vector<TournamentRewardInfo> RankRewards::GetRewards() const {
    std::vector<TournamentRewardInfo> rewards;
    for (int32_t rank = MinRank(); rank <= MaxRank(); ++rank) rewards.push_back(GetReward(rank));
    return rewards;
}

}  // namespace Metagame
