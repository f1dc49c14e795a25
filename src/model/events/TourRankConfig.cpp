#include "model/events/TourRankConfig.h"

#include <algorithm>

#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;

TourRankInfo TourRankInfo::FromJson(const object& json) {
    TourRankInfo info;
    info.FullRankSize = Get<int32_t>(json, "total");
    info.Type = Get<std::string>(json, "type");
    static_cast<RankRewards&>(info) = RankRewards(Get<std::vector<TournamentRewardRangeInfo>>(json, "rewards"));
    return info;
}

void TourRankConfig::UpdateConfig(const object& data) {
    const object* content = ReadHashAndContent(data);
    if (!content) return;
    std::vector<TourRankInfo> newTourRanks;
    for (const auto& member : Get<object>(*content, "types")) {
        Utils::Within(member.key(),
                      [&] { newTourRanks.push_back(TourRankInfo::FromJson(Utils::Convert<object>(member.value()))); });
    }
    tourRanks = std::move(newTourRanks);
}

const TourRankInfo* TourRankConfig::GetTourRankInfoByTourId(const std::string& tourId) const {
    // If there are several entries for the tour, use the last one.
    const auto found =
        std::find_if(tourRanks.rbegin(), tourRanks.rend(), [&](const auto& info) { return info.Type == tourId; });
    return found == tourRanks.rend() ? nullptr : &*found;
}

}  // namespace Metagame
