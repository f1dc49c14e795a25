#include "court/match/results/MatchRewardHandlers.h"

#include <algorithm>
#include <stdexcept>

#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/account/PlayerCache.h"
#include "metagame/caches/cards/PlayerInventoryCache.h"
#include "metagame/caches/events/PlayerTournamentInfo.h"
#include "metagame/caches/shop/OfferCaches.h"
#include "model/matches/TourConfig.h"

namespace Gameplay {

using Analytics::MatchOutcome;
using Server::EndMatchPlayerResult;

namespace {

const std::string& IdOf(const RewardedPlayer& rewarded) { return rewarded.player.GetPlayer().PublicId(); }

const EndMatchPlayerResult& OpponentOf(const MatchResults& results, const std::string& publicId) {
    for (const auto& [id, result] : results) {
        if (id != publicId) return result;
    }
    throw std::out_of_range("The match has no opponent");
}

void CountMatch(Metagame::PlayerCache& player, bool won) {
    if (won) {
        player.IncreaseWins(1);
    } else {
        player.IncreaseLosses(1);
    }
}

// Sets the player's new number of coins, which includes a gift from the coach. Call this before
// MatchRewardHandler::HandleReward(), which would otherwise count the gift as coins that the player has earned in
// matches.
void TakeGift(const MatchResults& results, const RewardedPlayer& rewarded) {
    rewarded.player.SetSoftCurrency(results.at(IdOf(rewarded)).SoftCurrency);
}

void TakeConsumedItems(const EndMatchPlayerResult& own, const RewardedPlayer& rewarded, const char* source) {
    for (const Server::EndMatchConsumedItem& consumed : own.ConsumedItems) {
        rewarded.inventory.EquipItem(consumed.ItemId);
        rewarded.analytics.ConsumedItem(*rewarded.inventory.UpdateItemAmount(consumed.ItemId, consumed.ItemAmount),
                                        source);
    }
}

}  // namespace

OwnAndOpponent::OwnAndOpponent(const MatchResults& results, const std::string& publicId)
    : own(results.at(publicId)), opponent(OpponentOf(results, publicId)), won(own.WonAgainst(opponent)) {}

void MatchRewardHandler::HandleReward(const MatchResults& results) {
    const EndMatchPlayerResult& own = results.at(IdOf(rewarded));
    auto& [player, inventory, offers, tours, analytics] = rewarded;
    if (own.Offer.HasOffer()) offers.AddOneTimeOffer(own.TourId, own.Offer);

    const int32_t trophiesInTour = std::max(0, player.TrophiesInTour(own.TourId) + own.TrophiesDelta);
    player.UpdatePlayerTrophies(own.TourId, own.Trophies, trophiesInTour);
    player.UpdatePlayerCurrencies(own.SoftCurrency, own.HardCurrency);
    player.UpdateInfoPerTour(own.TourInfo);
    player.UpdateMuAndSigma(own.Mu, own.Sigma);

    if (const std::string& opened = own.ArenaOffer.TourID; !opened.empty() && player.AddTourUnlocked(opened)) {
        const Metagame::UITourInfoHolder tour = tours.GetTourById(opened);
        analytics.TourUnlocked(tour.TourNumber, tour.MinTrophies, own.Trophies);
    }
    TakeConsumedItems(own, rewarded, "EndMatch");
}

void TourMatchRewardHandler::HandleReward(const MatchResults& results) {
    common.HandleReward(results);
    const auto& [own, opponent, won] = OwnAndOpponent(results, IdOf(rewarded));
    CountMatch(rewarded.player, won);

    const PlayerMatchmakingProfile& me = *match.GetPlayerGameplayProfile(IdOf(rewarded));
    const PlayerMatchmakingProfile& other = *match.GetOpponentGameplayProfile(IdOf(rewarded));
    if (won) {
        const MatchOutcome outcome{static_cast<float>(opponent.Score), opponent.Forfeited, own.SoftCurrencyDelta,
                                   own.HardCurrencyDelta};
        rewarded.analytics.WonMatch(me, other, outcome, opponent.Mu, opponent.Sigma);
    } else {
        const MatchOutcome outcome{static_cast<float>(own.Score), own.Forfeited, own.SoftCurrencyDelta,
                                   own.HardCurrencyDelta};
        rewarded.analytics.LostMatch(me, other, outcome, opponent.Mu, opponent.Sigma);
    }
    rewarded.analytics.TutorialStepCompleted("11");
    rewarded.analytics.TrophiesVariation(own.Trophies, own.TrophiesDelta);
}

void TournamentMatchRewardHandler::HandleReward(const MatchResults& results) {
    const auto& [own, opponent, won] = OwnAndOpponent(results, IdOf(rewarded));
    CountMatch(rewarded.player, won);
    rewarded.player.UpdatePlayerCurrencies(own.SoftCurrency, own.HardCurrency);

    const PlayerMatchmakingProfile& me = *match.GetPlayerGameplayProfile(IdOf(rewarded));
    const PlayerMatchmakingProfile& other = *match.GetOpponentGameplayProfile(IdOf(rewarded));
    if (won) {
        const MatchOutcome outcome{static_cast<float>(opponent.Score), opponent.Forfeited, own.SoftCurrencyDelta,
                                   own.HardCurrencyDelta};
        rewarded.analytics.WonTournamentMatch(tournament, me, other, outcome);
    } else {
        const MatchOutcome outcome{static_cast<float>(own.Score), own.Forfeited, own.SoftCurrencyDelta,
                                   own.HardCurrencyDelta};
        rewarded.analytics.LostTournamentMatch(tournament, me, other, outcome);
    }
    TakeConsumedItems(own, rewarded, "TournamentEndMatch");
}

void OnboardFullMatchRewardHandler::HandleReward(const MatchResults& results) {
    TakeGift(results, rewarded);
    common.HandleReward(results);  // update the caches first, because the analytics report the new amounts
    const auto& [own, opponent, won] = OwnAndOpponent(results, IdOf(rewarded));
    Analytics::IAppAnalytics& analytics = rewarded.analytics;
    analytics.TutorialStepCompleted("8");
    if (won) {
        analytics.TutorialWonMatch(opponent.Score, own.SoftCurrencyDelta);
        analytics.TutorialStepCompleted("9");
    } else {
        analytics.TutorialLostMatch(own.Score, own.SoftCurrencyDelta);
    }
    analytics.TrophiesVariation(own.Trophies, own.TrophiesDelta);
}

void OnboardShortMatchRewardHandler::HandleReward(const MatchResults& results) {
    TakeGift(results, rewarded);
    common.HandleReward(results);  // update the caches first, because the analytics report the new amounts
    const auto& [own, opponent, won] = OwnAndOpponent(results, IdOf(rewarded));
    Analytics::IAppAnalytics& analytics = rewarded.analytics;
    analytics.TutorialWinScreen();
    analytics.TutorialStepCompleted("5");
    analytics.CoinsVariation(own.SoftCurrencyDelta, won ? "MatchWon" : "MatchLost");
    analytics.TrophiesVariation(own.Trophies, own.TrophiesDelta);
}

}  // namespace Gameplay
