/*
 * Keeps the progress of the login pass and the quest pass and adds points to it. UpdateCache
 * replaces the whole record of one pass with what the back-end sent, while IncreaseScore changes
 * the scores locally within the configured limits. GetPassCardCycleBySkin combines the quest
 * pass's record with its configuration.
 */
#include "metagame/caches/passes/PassCardCache.h"

#include <algorithm>

#include "core/util/SimpleJson.h"
#include "model/text/MetagameUtil.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;
using Utils::GetWithDefault;

PassCardInfo PassCardInfo::FromJson(const object& json) {
    const auto date = [&](const char* key) { return MetagameUtil::ParseStringDate(GetWithDefault(json, key, "")); };
    return {.Enabled = GetWithDefault(json, "enabled", false),
            .StartDate = date("startDate"),
            .EndDate = date("endDate"),
            .DailyScore = Get<int32_t>(json, "dailyScore"),
            .TotalScore = Get<int32_t>(json, "totalScore"),
            .HasExtraReward = Get<bool>(json, "hasExtraReward"),
            .ReceivedRewards = GetWithDefault(json, "receivedRewards", std::vector<int32_t>()),
            .ReceivedExtraRewards = GetWithDefault(json, "receivedExtraRewards", std::vector<int32_t>()),
            .IsNewConfig = Get<bool>(json, "isNewConfig"),
            .Cycle = GetWithDefault(json, "cycle", 0)};
}

void PassCardCache::UpdateCache(const boost::json::value& data) {
    if (data.is_null()) return;
    const object& json = Utils::Convert<object>(data);
    // This comes before the category is read, so data for a disabled pass needs no valid category.
    if (!GetWithDefault(json, "enabled", false)) return;
    const auto type = Get<PassCardType>(json, "category");
    // The choice below treats everything except QUESTS as the login pass, so without this check
    // another category would overwrite that pass.
    if (type != PassCardType::LOGIN && type != PassCardType::QUESTS) throw Platform::DataError("unknown pass category");
    (type == PassCardType::QUESTS ? questPassCard : loginPassCard) = PassCardInfo::FromJson(json);
}

void PassCardCache::IncreaseScore(PassCardType type, int32_t score) {
    const PassCardConfigInfo* limits = config.GetPassCardConfigByType(type);
    if (!limits) return;
    PassCardInfo& pass = type == PassCardType::QUESTS ? questPassCard : loginPassCard;
    // Example: with 50 points to add, 20 left for the day and 10 left in total, the gain is 10.
    const int32_t gain = std::min({score, limits->DailyLimit - pass.DailyScore, limits->TotalLimit - pass.TotalScore});
    // At a limit the gain is 0, and above it negative, which would take points away.
    if (gain <= 0) return;
    pass.DailyScore += gain;
    pass.TotalScore += gain;
}

int32_t PassCardCache::GetPassCardCycleBySkin(const std::string& skinId) const {
    const PassCardConfigInfo* quests = config.GetPassCardConfigByType(PassCardType::QUESTS);
    if (!questPassCard.Enabled || !quests) return -1;
    const auto grants = [&](const PackRewardInfo& reward) {
        return std::ranges::find(reward.Skins, skinId) != reward.Skins.end();
    };
    // IsNewConfig decides which set of rewards is searched, so the same outfit can give a
    // different index after an update.
    const auto& cycles = quests->GetPassCardRewards(questPassCard.IsNewConfig);
    const auto found = std::ranges::find_if(cycles, [&](const PassCardConfigInfo::Cycle& steps) {
        return std::ranges::any_of(steps,
                                   [&](const auto& step) { return grants(step.Reward) || grants(step.ExtraReward); });
    });
    // If several cycles offer the outfit, the first one counts. An outfit found only in the third
    // cycle gives 2.
    return found == cycles.end() ? -1 : static_cast<int32_t>(found - cycles.begin());
}

}  // namespace Metagame
