#include "model/people/UIRankingEntry.h"

#include "core/util/SimpleJson.h"

namespace Metagame {

using Utils::Get;
using Utils::GetWithDefault;

UIRankingEntry UIRankingEntry::FromJson(const boost::json::object& json, const std::string& playersPublicId,
                                        const std::string& playersStack) {
    UIRankingEntry entry{.Rank = Get<int32_t>(json, "rank"),
                         .Trophies = Get<int32_t>(json, "trophies"),
                         .Name = Get<std::string>(json, "name"),
                         .IsPlayer = false,
                         .PublicId = Get<std::string>(json, "publicId"),
                         .ProviderUserPicURL = GetWithDefault(json, "providerUserPicURL", ""),
                         .RegionFlag = Get<std::string>(json, "regionFlag"),
                         .Stack = GetWithDefault(json, "stack", ""),
                         .UpdatedAt = Get<Marrowvale::DateTime>(json, "updatedAt"),
                         .DiffStack = false,
                         .OnlineStatus = PlayerOnlineStatusUtils::Convert(GetWithDefault(json, "status", ""))};
    entry.IsPlayer = entry.PublicId == playersPublicId;
    entry.DiffStack = entry.Stack != playersStack;
    if (entry.IsPlayer) entry.OnlineStatus = PlayerOnlineStatus::Online;
    return entry;
}

}  // namespace Metagame
