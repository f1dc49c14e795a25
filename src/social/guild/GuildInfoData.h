#pragma once

#include <optional>

#include "metagame/clients/guild/GuildRecords.h"

namespace Marrowvale::Guild {

using Metagame::GuildData;
using Metagame::GuildInfoMemberData;
using Metagame::GuildJoinStatus;
using Metagame::GuildMemberType;

// A guild and its members. The members are sorted by rank (leader, sub-leaders, others), and then by trophies.
struct GuildInfoData {
    GuildInfoData() = default;
    GuildInfoData(GuildData guild, std::vector<GuildInfoMemberData> members);

    std::optional<GuildData> Guild;
    std::vector<GuildInfoMemberData> GuildMembers;

    // Whether member a comes before member b in the list.
    static bool Compare(const GuildInfoMemberData& a, const GuildInfoMemberData& b);
};

}  // namespace Marrowvale::Guild
