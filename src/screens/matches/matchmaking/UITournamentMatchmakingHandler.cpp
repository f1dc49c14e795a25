#include "screens/matches/matchmaking/UITournamentMatchmakingHandler.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/events/tournaments/TournamentRefusal.h"

namespace Marrowvale {

UITournamentMatchmakingHandler::UITournamentMatchmakingHandler(
    UIViewControllerFactory& screens, std::shared_ptr<const Metagame::PlayerTournamentInfo> signedUp,
    bool burnWorstMatch)
    : QueueMatchmakingHandler(screens, TournamentMatch),
      tournament(std::move(signedUp)),
      burnWorstMatch(burnWorstMatch),
      client(screens.services.clients.CreateTournamentMatchmakingClient()) {}

UITournamentMatchmakingHandler::~UITournamentMatchmakingHandler() {
    screens.services.caches.PlayerCache.ClearReservedHardCurrency();
}

// Searches for an opponent. The gems that the match costs stay reserved until it's clear whether the match takes place.
void UITournamentMatchmakingHandler::EnterQueue(OnMatchFound found, AfterRequest entered, OnFailure failed) {
    const auto refused = [&screens = screens, failed](const std::string& code, const std::string& message) {
        NoteTournamentRefusal(screens, code);
        failed(code, message);
    };
    const int32_t gems =
        client->RequestMatch(*tournament, *tournament->LastBracket(), std::move(found), std::move(entered), refused,
                             burnWorstMatch, ConsumableSuggestionEnabled());
    screens.services.caches.PlayerCache.SetReservedHardCurrency(gems);
}

void UITournamentMatchmakingHandler::StartedMatch(const Metagame::MatchData& match, const Profile& player,
                                                  const Profile& opponent) {
    analytics.SetTournamentMatchMemory(match.MatchId, match.Region, player.PlayerId, opponent.PlayerId);
    analytics.StartTournamentMatchEvent(*tournament, match.MatchId, player, opponent);
}

}  // namespace Marrowvale
