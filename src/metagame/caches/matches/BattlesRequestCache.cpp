#include "metagame/caches/matches/BattlesRequestCache.h"

#include <algorithm>

#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::array;
using boost::json::object;
using Utils::Get;

BattleTeamMemberInfo BattleTeamMemberInfo::FromJson(const object& json, const std::string& playersPublicId) {
    const std::string publicId = Get<std::string>(json, "publicId");
    return {publicId, Get<std::string>(json, "name"), Get<std::string>(json, "providerUserPicURL"),
            publicId == playersPublicId, Utils::GetWithDefault(json, "regionFlag", "")};
}

BattleTeamMemberInfo BattleTeamMemberInfo::From(const UIRankingEntry& entry) {
    return {entry.PublicId, entry.Name, entry.ProviderUserPicURL, entry.IsPlayer, entry.RegionFlag};
}

bool BattleRequestInfo::HasJoined(const std::string& publicId) const {
    return std::ranges::find(Joined, publicId) != Joined.end();
}

void BattleRequestInfo::AddPlayerOnBattle(const std::string& publicId) {
    if (HasJoined(publicId)) return Logger::LogError("Player already joined battle: {playerId}", publicId);
    Joined.push_back(publicId);
}

void BattleRequestInfo::RemovePlayerFromBattle(const std::string& publicId) {
    if (std::erase(Joined, publicId) == 0) Logger::LogError("Player have not joined battle: {playerId}", publicId);
}

void BattlesRequestCache::UpdateCache(const boost::json::value& data) {
    const std::vector<BattleRequestInfo> before = std::exchange(requests, {});
    const auto list =
        data.is_null() ? boost::json::value() : Get<boost::json::value>(Utils::Convert<object>(data), "friendMatches");
    if (!list.is_null()) {
        for (const auto& request : Utils::Convert<array>(list)) AddRequest(Utils::Convert<object>(request));
    }
    missed = requests;
    std::erase_if(missed, [&](const BattleRequestInfo& request) {
        return request.HasJoined(playerId) ||
               std::ranges::find(before, request.MatchId, &BattleRequestInfo::MatchId) != before.end();
    });
    NotifyObservers();
}

BattleRequestInfo BattlesRequestCache::AddRequest(const object& json) {
    const auto team = [&](const char* key) {
        const array& members = Get<array>(json, key);
        if (members.empty()) throw Platform::DataError(std::string(key) + ": the team is empty");
        return BattleTeamMemberInfo::FromJson(Utils::Convert<object>(members.front()), playerId);
    };
    BattleRequestInfo request{
        Get<std::string>(json, "friendMatchId"), Get<std::string>(json, "tourId"), team("teamA"), team("teamB"), {}};
    for (const std::string& publicId : Get<std::vector<std::string>>(json, "joined"))
        request.AddPlayerOnBattle(publicId);
    RemoveRequest(request.MatchId);  // if two friends challenge each other, both challenges have the same id
    requests.push_back(request);
    return request;
}

void BattlesRequestCache::UpdateRequest(const std::string& matchId) {
    const auto request = std::ranges::find(requests, matchId, &BattleRequestInfo::MatchId);
    if (request != requests.end()) request->Joined.push_back(playerId);
}

std::vector<BattleRequestInfo> BattlesRequestCache::GetWaitingBattles() const {
    std::vector<BattleRequestInfo> waiting = requests;
    std::erase_if(waiting, [&](const BattleRequestInfo& request) { return !request.HasJoined(playerId); });
    return waiting;
}

std::optional<BattleRequestInfo> BattlesRequestCache::RemoveFirst(auto isWanted) {
    const auto found = std::ranges::find_if(requests, isWanted);
    if (found == requests.end()) return {};
    BattleRequestInfo request = std::move(*found);
    requests.erase(found);
    return request;
}

std::optional<BattleRequestInfo> BattlesRequestCache::RemoveRequest(const std::string& matchId) {
    return RemoveFirst([&](const BattleRequestInfo& request) { return request.MatchId == matchId; });
}

std::optional<BattleRequestInfo> BattlesRequestCache::RemoveRequestByCancellerId(const std::string& publicId) {
    return RemoveFirst([&](const BattleRequestInfo& request) { return request.HasMember(publicId); });
}

size_t BattlesRequestCache::RemoveRequestByMatchData(const MatchmakingData& match) {
    return std::erase_if(requests, [&](const BattleRequestInfo& request) {
        return request.HasMember(match.P1->PlayerId) && request.HasMember(match.P2->PlayerId);
    });
}

}  // namespace Metagame
