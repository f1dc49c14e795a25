#include "metagame/clients/matches/TournamentMatchmakingClient.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/caches/events/PlayerTournamentInfo.h"
#include "metagame/clients/matches/RegionPings.h"

namespace Metagame {

TournamentMatchmakingClient::TournamentMatchmakingClient(Services given)
    : MatchSeeker(std::move(given), "metagame.eventsHandler.tournamentMatchFound") {}

int32_t TournamentMatchmakingClient::RequestMatch(const PlayerTournamentInfo& tournament,
                                                  const TournamentBracketInfo& bracket, OnMatchFound onMatchFound,
                                                  AfterRequest afterRequest, OnFailure failure, bool burnWorstMatch,
                                                  bool suggestConsumable) {
    Await([tourId = tournament.Tournament.TourId](const auto&) { return tourId; }, suggestConsumable,
          std::move(onMatchFound), failure);
    Send("metagame.eventsHandler.findTournamentMatch",
         WithRegion({{"burnWorstMatch", burnWorstMatch}}, Caches().RegionCache), EstimatedTime, std::move(afterRequest),
         IgnoreConnectionLoss(EndingWith(std::move(failure))), SearchRequestOptions());
    return burnWorstMatch ? tournament.CalculateNextMatchCost(bracket) : 0;
}

void TournamentMatchmakingClient::CancelMatch(std::function<void()> success, OnCancelFailed failure) {
    Cancel("metagame.matchmakingHandler.cancelMatchmaking", {}, std::move(success), std::move(failure));
}

}  // namespace Metagame
