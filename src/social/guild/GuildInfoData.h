#pragma once

#include <optional>

#include "metagame/clients/guild/GuildRecords.h"

namespace Marrowvale::Guild {

using Metagame::GuildData;
using Metagame::GuildInfoMemberData;
using Metagame::GuildJoinStatus;
using Metagame::GuildMemberType;

// A guild with its members: the leader, then his deputies, then everybody else, the better players first.
struct GuildInfoData {
    GuildInfoData() = default;
    GuildInfoData(GuildData guild, std::vector<GuildInfoMemberData> members);

    std::optional<GuildData> Guild;
    std::vector<GuildInfoMemberData> GuildMembers;

    // Whether the first comes before the second.
    static bool Compare(const GuildInfoMemberData& a, const GuildInfoMemberData& b);
};

}  // namespace Marrowvale::Guild
