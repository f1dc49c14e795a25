/*
 * Reads the battle passes and the coins per tour from JSON, and adds up the rewards of a reward
 * track. Queries find the pass by type, then let At choose the track for the cycle, wrapping
 * around at the end of the list. The totals take coin amounts from coinsMap by tour, and use the
 * pass data only to see whether a step gives coins. A missing pass or track counts as one without
 * steps, so the totals are empty lists.
 */
#include "model/passes/PassCardConfig.h"

#include <algorithm>

#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;
using Utils::GetWithDefault;

namespace {

using Cycles = std::vector<PassCardConfigInfo::Cycle>;

// Reads an array of cycles, each an array of steps. A missing key gives no cycles. The sizes
// passed to Within are the indexes of the elements being read, because each element is added only
// afterwards.
Cycles ReadCycles(const object& json, const char* key) {
    Cycles cycles;
    for (const auto& cycle : GetWithDefault(json, key, boost::json::array())) {
        Cycles::value_type steps;
        Utils::Within(cycles.size(), [&] {
            for (const auto& step : Utils::Convert<boost::json::array>(cycle)) {
                Utils::Within(steps.size(), [&] {
                    steps.push_back(Utils::GetRecord<PassCardRewardInfo>(Utils::Convert<object>(step)));
                });
            }
        });
        cycles.push_back(std::move(steps));
    }
    return cycles;
}

// Returns the element for this cycle, or null if the list is empty. After the last element, the list starts again from
// the beginning.
template <class T>
const T* At(const std::vector<T>& list, int32_t cycle) {
    // The count is made signed so that the remainder below works for negative cycles.
    const auto count = static_cast<int32_t>(list.size());
    // The second remainder brings negative results back into range. With 3 elements, cycle 4 gives
    // index 1, and cycle -1 gives -1 + 3 = 2.
    return count == 0 ? nullptr : &list[(cycle % count + count) % count];
}

// Adds up rewards. Returns the total as a list with a separate entry for each currency and each card.
struct Total {
    PackRewardInfo sum;

    // Merges cards by ID: 2 and then 3 of the same card become one entry with 5.
    void AddItems(const PackRewardInfo& reward) {
        for (const auto& [id, count] : reward.Items) sum.Items[id] += count;
    }
    // Gems come before coins, and a currency with a total of zero gets no entry.
    std::vector<PackRewardInfo> Currencies() const {
        std::vector<PackRewardInfo> list;
        if (sum.HardCurrency > 0) list.emplace_back().HardCurrency = sum.HardCurrency;
        if (sum.SoftCurrency > 0) list.emplace_back().SoftCurrency = sum.SoftCurrency;
        return list;
    }
    std::vector<PackRewardInfo> Items() const {
        std::vector<PackRewardInfo> list;
        for (const auto& [id, count] : sum.Items) list.emplace_back().Items[id] = count;
        return list;
    }
};

void Append(std::vector<PackRewardInfo>& list, std::vector<PackRewardInfo> more) {
    list.insert(list.end(), std::make_move_iterator(more.begin()), std::make_move_iterator(more.end()));
}

}  // namespace

// The category and the reward tracks are in the outer object, while dates, limits and prices are
// in its "config" object.
PassCardConfigInfo PassCardConfigInfo::FromJson(const object& json) {
    const object& config = Get<object>(json, "config");
    PassCardConfigInfo pass{
        .Type = Get<PassCardType>(json, "category"),
        .StartDate = Get<Marrowvale::DateTime>(config, "startDate"),
        .EndDate = Get<Marrowvale::DateTime>(config, "endDate"),
        .IsNewConfig = Get<bool>(config, "isNewConfig"),
        .DurationDays = Get<int32_t>(config, "durationDays"),
        .DailyLimit = Get<int32_t>(config, "dailyLimit"),
        .TotalLimit = Get<int32_t>(config, "totalLimit"),
        .PassCardBuyInfo = BuyInfo{.Sku = Get<std::string>(config, "passCardSku")},
        .NewPassCardBuyInfo = BuyInfo{.Sku = Get<std::string>(config, "newPassCardSku")},
        .ConverRate = Get<int32_t>(config, "convertRate"),
        .ConvertLimitDays = GetWithDefault(config, "convertLimitDays", 0),
        .BattlePointReward = GetWithDefault(config, "battlePointReward", 0),
        .PassCardRewardDatas = ReadCycles(json, "contents"),
        .NewPassCardRewardDatas = ReadCycles(json, "newContents"),
        .ScrollShowTargets = GetWithDefault(config, "scrollShowTargets", std::vector<std::vector<int32_t>>()),
        .PassCardAssets = GetWithDefault(config, "passCardAssets", std::vector<std::string>()),
    };
    // GetPassCardAssetIdByType dereferences the result of At without a check, so this list must
    // have at least one element.
    if (pass.PassCardAssets.empty()) pass.PassCardAssets = {"default"};
    return pass;
}

const PassCardConfigInfo::Cycle& PassCardConfigInfo::GetPassCardRewardDatas(bool isNewConfig, int32_t cycle) const {
    // The method returns a reference, so the empty track has to outlive the call.
    static const Cycle none;
    const Cycle* steps = At(GetPassCardRewards(isNewConfig), cycle);
    return steps ? *steps : none;
}

void PassCardConfig::UpdateConfig(const object& data) {
    // Both maps are emptied before reading, so no entry of a former configuration survives, even
    // if there is no content or an exception follows.
    coinsMap.clear();
    passCards.clear();
    const object* content = ReadHashAndContent(data);
    if (!content) return;
    for (const auto& member : Get<object>(*content, "coinsMap")) {
        Utils::Within(member.key(), [&] {
            coinsMap[member.key()] = Utils::GetRecord<PassCardCoinsMapInfo>(Utils::Convert<object>(member.value()));
        });
    }
    for (const char* key : {"newLoginPassCard", "newQuestPassCard"}) {
        const object& json = Get<object>(*content, key);
        PassCardConfigInfo pass = Utils::Within(key, [&] { return PassCardConfigInfo::FromJson(json); });
        // The map's key is the category in the data, not the name of the JSON member. Without this
        // check, a second pass with the same category would replace the first.
        if (passCards.contains(pass.Type))
            throw Platform::DataError(std::string(key) + ": another pass has the same category");
        passCards[pass.Type] = std::move(pass);
    }
}

// An unknown tour gets zero coins, so its totals have no entry for coins.
PassCardCoinsMapInfo PassCardConfig::GetCoinsMapDataByTourId(const std::string& tourId) const {
    const PassCardCoinsMapInfo* coins = coinsMap.Find(tourId);
    return coins ? *coins : PassCardCoinsMapInfo();
}

bool PassCardConfig::IsPassCardEnableByType(PassCardType type, Marrowvale::DateTime now) const {
    const PassCardConfigInfo* pass = passCards.Find(type);
    return pass && pass->Enable(now);
}

std::vector<int32_t> PassCardConfig::GetPassCardScrollTatgetsByType(PassCardType type, int32_t cycle) const {
    const PassCardConfigInfo* pass = passCards.Find(type);
    const std::vector<int32_t>* targets = pass ? At(pass->ScrollShowTargets, cycle) : nullptr;
    return targets ? *targets : std::vector<int32_t>();
}

std::string PassCardConfig::GetPassCardAssetIdByType(PassCardType type, int32_t cycle) const {
    const PassCardConfigInfo* pass = passCards.Find(type);
    return pass ? *At(pass->PassCardAssets, cycle) : "default";
}

// A missing pass is replaced by a static one without tracks, which leads to the empty track and
// spares callers a null check.
const PassCardConfigInfo::Cycle& PassCardConfig::StepsOf(PassCardType type, bool isNewConfig, int32_t cycle) const {
    static const PassCardConfigInfo none;
    const PassCardConfigInfo* pass = passCards.Find(type);
    return (pass ? *pass : none).GetPassCardRewardDatas(isNewConfig, cycle);
}

// Covers the whole track, whatever level the player has reached. The order of the list is fixed:
// gems, coins, skins, cards, then tickets.
std::vector<PackRewardInfo> PassCardConfig::GetTotalExtraReward(PassCardType type, bool isNewConfig,
                                                                const std::string& tourId, int32_t cycle) const {
    const PassCardCoinsMapInfo coins = GetCoinsMapDataByTourId(tourId);
    Total total;
    std::vector<std::string>& skins = total.sum.Skins;
    for (const PassCardRewardInfo& step : StepsOf(type, isNewConfig, cycle)) {
        const PackRewardInfo& reward = step.ExtraReward;
        total.sum.HardCurrency += reward.HardCurrency;
        total.sum.BullseyeTickets += reward.BullseyeTickets;
        // With an ExtraReward of 500 in coinsMap, three steps that contain coins add up to 1500,
        // whatever numbers the steps themselves hold.
        if (reward.HasSoftCurrency()) total.sum.SoftCurrency += coins.ExtraReward;
        total.AddItems(reward);
        for (const std::string& skin : reward.Skins) {
            // A skin that occurs in several steps is listed once, at its first position.
            if (std::ranges::find(skins, skin) == skins.end()) skins.push_back(skin);
        }
    }
    std::vector<PackRewardInfo> list = total.Currencies();
    for (const std::string& skin : skins) list.emplace_back().Skins = {skin};
    std::vector<PackRewardInfo> items = total.Items();
    // Cards are listed in the reverse order of the map here, but not in GetTotalReward.
    std::ranges::reverse(items);
    Append(list, std::move(items));
    if (total.sum.BullseyeTickets > 0) list.emplace_back().BullseyeTickets = total.sum.BullseyeTickets;
    return list;
}

// Adds both kinds of rewards for a range of levels, which are indexes into the track starting at
// 0. Skins and tickets are not part of this total.
std::vector<PackRewardInfo> PassCardConfig::GetTotalReward(PassCardType type, bool isNewConfig,
                                                           const std::string& tourId, int32_t cycle, int32_t nowLevel,
                                                           int32_t maxLevel) const {
    const PassCardCoinsMapInfo coins = GetCoinsMapDataByTourId(tourId);
    const PassCardConfigInfo::Cycle& steps = StepsOf(type, isNewConfig, cycle);
    // Limits the range to the track: with 10 steps and a maxLevel of 30, the last index is 9. The
    // cast comes before the subtraction, so an empty track gives -1 and the loop doesn't run.
    const int32_t last = std::min(maxLevel, static_cast<int32_t>(steps.size()) - 1);
    Total total;
    // A nowLevel of 2 and a maxLevel of 5 add steps 3, 4 and 5. A nowLevel of -1 includes step 0,
    // and lower values start there too.
    for (int32_t level = std::max(nowLevel + 1, 0); level <= last; ++level) {
        const PassCardRewardInfo& step = steps[level];
        total.sum.HardCurrency += step.Reward.HardCurrency + step.ExtraReward.HardCurrency;
        if (step.ExtraReward.HasSoftCurrency()) total.sum.SoftCurrency += coins.ExtraReward;
        if (step.Reward.HasSoftCurrency()) total.sum.SoftCurrency += coins.Reward;
        total.AddItems(step.Reward);
        total.AddItems(step.ExtraReward);
    }
    std::vector<PackRewardInfo> list = total.Currencies();
    Append(list, total.Items());
    return list;
}

}  // namespace Metagame
