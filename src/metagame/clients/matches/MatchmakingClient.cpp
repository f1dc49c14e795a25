#include "metagame/clients/matches/MatchmakingClient.h"

#include "core/net/PitayaCodes.h"
#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/matches/RegionPings.h"

namespace Metagame {

using boost::json::object;

MatchmakingClient::MatchmakingClient(Services given)
    : MatchSeeker(std::move(given), "metagame.matchmakingHandler.matchFound") {}

void MatchmakingClient::RequestMatch(OnMatchFound onMatchFound, AfterRequest afterRequest, OnFailure failure,
                                     const std::string& tourId, bool suggestConsumable) {
    Await([tourId](const object&) { return tourId; }, suggestConsumable, std::move(onMatchFound), failure);
    Send("metagame.matchmakingHandler.findMatch", WithRegion({{"tour", tourId}}, Caches().RegionCache), EstimatedTime,
         std::move(afterRequest), IgnoreConnectionLoss(EndingWith(std::move(failure))), SearchRequestOptions());
}

void MatchmakingClient::RequestRematch(OnMatchFound onMatchFound, OnFailure failure, const std::string& tourId,
                                       bool suggestConsumable) {
    Await([tourId](const object&) { return tourId; }, suggestConsumable, std::move(onMatchFound), failure);
    Send("metagame.matchmakingHandler.rematch", WithRegion({}, Caches().RegionCache), Ignore, Success<>(),
         EndingWith(std::move(failure)), {.ErrorHandlingStrategy = ErrorHandlingStrategy::None});
}

void MatchmakingClient::CancelMatch(std::function<void()> success, OnCancelFailed failure) {
    Cancel("metagame.matchmakingHandler.cancelMatchmaking", {{"roomType", "default"}}, std::move(success),
           std::move(failure));
}

void MatchmakingClient::CancelRematch(std::function<void()> success, OnCancelFailed failure) {
    Cancel("metagame.matchmakingHandler.cancelRematch", {}, std::move(success), std::move(failure));
}

void MatchmakingClient::SubscribeToOpponentRematch(std::function<void()> success) {
    opponentAsks = services->connection.Subscribe("metagame.matchmakingHandler.rematchAccepted",
                                                  [success = std::move(success)](const object&) { success(); });
}

void MatchmakingClient::SubscribeToOpponentRematchCancel(std::function<void(const std::string&)> success) {
    opponentCancels = services->connection.Subscribe(
        "metagame.matchmakingHandler.rematchCancelled", [success = std::move(success)](const object& push) {
            if (!Server::PitayaCodes::Is(Utils::GetWithDefault(push, "code", ""), 200)) return;
            success(Utils::Get<std::string>(Utils::Get<object>(push, "payload"), "cancellerPublicId"));
        });
}

}  // namespace Metagame
