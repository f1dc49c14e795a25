#include "backend/topics/people/People.h"

#include "backend/players/Dates.h"

namespace Backend {

boost::json::array RankingRows(const Services& services, const std::vector<Person>& players, int32_t firstRank) {
    boost::json::array rows;
    for (const Person& player : players) {
        const auto status = services.sessions.StatusOf(player.publicId);
        rows.push_back(boost::json::object{{"rank", firstRank + static_cast<int32_t>(rows.size())},
                                           {"trophies", player.trophies},
                                           {"name", player.name},
                                           {"publicId", player.publicId},
                                           {"providerUserPicURL", player.Picture()},
                                           {"regionFlag", player.regionFlag},
                                           {"stack", services.stack},
                                           {"updatedAt", DateText(player.updatedAt)},
                                           {"status", Metagame::PlayerOnlineStatusUtils::Convert(status)}});
    }
    return rows;
}

}  // namespace Backend
