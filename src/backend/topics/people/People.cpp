#include "backend/topics/people/People.h"

#include <algorithm>

#include "backend/players/Dates.h"

namespace Backend {

std::vector<std::string> FriendsOf(const Services& services, const std::string& publicId) {
    return services.matches.OpponentsOf(publicId, MatchKind::Friend, services.Now() - std::chrono::days(30));
}

std::vector<std::string> CompanyOf(const Services& services, const std::string& publicId) {
    constexpr size_t MostFriends = 25, MostOthers = 50;
    std::vector<std::string> company = FriendsOf(services, publicId);
    std::ranges::partition(company, [&](const std::string& id) { return services.sessions.Find(id) != nullptr; });
    company.resize(std::min(company.size(), MostFriends));
    for (std::string& id : services.sessions.FindNearest(publicId, MostOthers)) company.push_back(std::move(id));
    return company;
}

boost::json::object RankingRow(const Services& services, const Person& player, int32_t rank) {
    const auto status = services.sessions.StatusOf(player.publicId);
    return {{"rank", rank},
            {"trophies", player.trophies},
            {"name", player.name},
            {"publicId", player.publicId},
            {"providerUserPicURL", player.Picture()},
            {"regionFlag", player.regionFlag},
            {"stack", services.stack},
            {"updatedAt", DateText(player.updatedAt)},
            {"status", Metagame::PlayerOnlineStatusUtils::Convert(status)}};
}

boost::json::array RankingRows(const Services& services, const std::vector<Person>& players, int32_t firstRank) {
    boost::json::array rows;
    for (const Person& player : players) rows.push_back(RankingRow(services, player, firstRank++));
    return rows;
}

}  // namespace Backend
