#include "metagame/clients/matches/BattleRequestsClient.h"

#include "core/config/Defines.h"
#include "core/logging/ExceptionReports.h"
#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/matches/RegionPings.h"
#include "platform/data/JsonText.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;

namespace {

// Returns the tour in which a match takes place. This is the tour of the player in team A.
std::string TourOfMatch(const object& found) {
    const auto& team = Get<boost::json::array>(found, "teamA");
    if (team.empty()) throw Platform::DataError("teamA: the team has no players");
    return Utils::GetWithDefault(Utils::Convert<object>(team.front()), "tourId", "Tour1");
}

}  // namespace

BattleRequestsClient::BattleRequestsClient(Services given)
    : MatchSeeker(std::move(given), "metagame.matchmakingHandler.matchFound"),
      requests(services->connection.Subscribe("metagame.matchmakingHandler.friendMatchRequest",
                                              [this](const object& push) { OnRequest(push); })),
      cancels(services->connection.Subscribe("metagame.matchmakingHandler.friendMatchCancelled",
                                             [this](const object& push) { OnCancelled(push); })) {}

void BattleRequestsClient::OnRequest(const object& push) {
    const BattleRequestInfo request = Caches().BattleRequestsCache.AddRequest(Get<object>(push, "payload"));
    const bool isWanted =
        Marrowvale::Defines::ChallengeNotificationsEnabled(Marrowvale::Preferences::Of(services->engine));
    if (observer && (isWanted || observer->MustBeNotified())) observer->ReceivedRequest(request);
}

void BattleRequestsClient::OnCancelled(const object& push) {
    const auto canceller = Get<std::string>(Get<object>(push, "payload"), "cancellerPublicId");
    const auto request = Caches().BattleRequestsCache.RemoveRequestByCancellerId(canceller);
    if (observer) observer->ReceivedCancel(request);
}

template <class Update>
void BattleRequestsClient::Ask(const char* method, object body, Update update, OnReply success, Success<> fail) {
    Send(
        std::string("metagame.friendsHandler.") + method, std::move(body),
        [update](ClientServices& at, const object& payload) {
            update(at.caches->BattleRequestsCache, payload);
            return payload;
        },
        std::move(success),
        [method, fail = std::move(fail), caches = services->caches](const std::string& code, const object& reply) {
            Marrowvale::ReportError("[" + std::string(method) + "] " + Platform::Json::Write(reply) + " - " + code);
            StoreMatchCooldown(*caches, reply);
            if (fail) fail();
        },
        {.ErrorHandlingStrategy = ErrorHandlingStrategy::None});
}

void BattleRequestsClient::SendRequestMatch(const std::string& opponentPublicId, const std::string& tourId,
                                            OnReply success, Success<> fail) {
    object body = WithRegion({{"friendPublicId", opponentPublicId}, {"tour", tourId}}, Caches().RegionCache);
    body.erase("region");  // the match takes place in the friend's region
    Ask(
        "createFriendMatch", std::move(body),
        [](BattlesRequestCache& challenges, const object& payload) { challenges.AddRequest(payload); },
        std::move(success), std::move(fail));
}

void BattleRequestsClient::SendAcceptRequest(const std::string& matchId, OnReply success, Success<> fail) {
    Ask(
        "friendMatchJoin", WithRegion({{"matchId", matchId}}, Caches().RegionCache),
        [matchId](BattlesRequestCache& challenges, const object&) { challenges.UpdateRequest(matchId); },
        std::move(success), std::move(fail));
}

void BattleRequestsClient::SendCancelRequest(const std::string& matchId, OnReply success, Success<> fail) {
    Ask(
        "cancelFriendMatch", {{"matchId", matchId}},
        [matchId](BattlesRequestCache& challenges, const object&) { challenges.RemoveRequest(matchId); },
        std::move(success), std::move(fail));
}

void BattleRequestsClient::WaitForMatch() {
    Await(
        TourOfMatch, true,
        [this](const MatchmakingData& match, std::unique_ptr<Gameplay::IGameplayClient> client,
               const Gameplay::GameRemoteConfig& remoteConfig) {
            Caches().BattleRequestsCache.RemoveRequestByMatchData(match);
            if (observer) observer->ReceivedMatchInfo(match, std::move(client), remoteConfig);
        },
        [this](const auto&...) { WaitForMatch(); });  // after a failure, wait again
}

const std::vector<BattleRequestInfo>& BattleRequestsClient::GetRequests() const {
    return Caches().BattleRequestsCache.GetRequests();
}

}  // namespace Metagame
