#include "social/guild/GuildInfoData.h"

#include <algorithm>

namespace Marrowvale::Guild {

GuildInfoData::GuildInfoData(GuildData guild, std::vector<GuildInfoMemberData> members)
    : Guild(std::move(guild)), GuildMembers(std::move(members)) {
    std::ranges::stable_sort(GuildMembers, Compare);
}

bool GuildInfoData::Compare(const GuildInfoMemberData& a, const GuildInfoMemberData& b) {
    const auto rank = [](const GuildInfoMemberData& member) {
        return std::min(static_cast<int32_t>(member.MemberType), static_cast<int32_t>(GuildMemberType::Member));
    };
    return rank(a) != rank(b) ? rank(a) < rank(b) : a.Trophies > b.Trophies;
}

}  // namespace Marrowvale::Guild
