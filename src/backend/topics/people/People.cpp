#include "backend/topics/people/People.h"

#include "backend/players/Dates.h"

namespace Backend {

boost::json::object RankingRow(const Services& services, const Person& player, int32_t rank) {
    return {{"rank", rank},
            {"trophies", player.trophies},
            {"name", player.name},
            {"publicId", player.publicId},
            {"providerUserPicURL", player.Picture()},
            {"regionFlag", player.regionFlag},
            {"stack", services.stack},
            {"updatedAt", DateText(player.updatedAt)},
            {"status", Metagame::PlayerOnlineStatusUtils::Convert(services.sessions.StatusOf(player.publicId))}};
}

}  // namespace Backend
