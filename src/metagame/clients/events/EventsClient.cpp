#include "metagame/clients/events/EventsClient.h"

#include "core/net/PitayaCodes.h"
#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/caches/events/PlayerTournamentInfo.h"
#include "metagame/caches/shop/PlayerShopCache.h"
#include "metagame/clients/matches/RegionPings.h"
#include "metagame/clients/shop/Rewards.h"
#include "model/events/Bullseye.h"
#include "platform/scene/WhileAlive.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;
namespace Codes = Server::PitayaCodes;

namespace {

constexpr const char* kSignUpToTournamentRoute = "metagame.eventsHandler.tournamentSignUp";
constexpr const char* kClaimTournamentsRoute = "metagame.eventsHandler.claimTournamentReward";
constexpr const char* kGetTournamentsRoute = "metagame.eventsHandler.getPlayerTournament";
constexpr const char* kGetTournamentCurrentBracketRoute = "metagame.eventsHandler.getCurrentTournamentBracket";
constexpr const char* kGetTournamentScoreCardRoute = "metagame.eventsHandler.getTournamentScoreCard";
constexpr const char* kPushTournamentQualifiedRoute = "tournament.roundQualification";
constexpr const char* kGetBullseye = "metagame.eventsHandler.getPlayerBullseye";
constexpr const char* kActivateBullseye = "metagame.eventsHandler.activateBullseye";
constexpr const char* kBullseyePlay = "metagame.eventsHandler.bullseyePlay";
constexpr const char* kBullseyeClaimReward = "metagame.eventsHandler.bullseyeClaimReward";
constexpr const char* kBullseyeMatchStillAlive = "metagame.eventsHandler.bullseyeMatchStillAlive";
constexpr const char* kBullseyeMatchFound = "metagame.eventsHandler.bullseyeMatchFound";

object WithToken(const std::string& accessToken) {
    return accessToken.empty() ? object() : object{{"accessToken", accessToken}};
}

void UpdateBullseyeCache(ClientServices& at, const object& payload) { at.caches->BullseyeCache.UpdateCache(payload); }

}  // namespace

void EventsClient::UpdateTournament(const std::string& accessToken, Success<const object&> success, Failure failure) {
    Ask(kGetTournamentsRoute, WithToken(accessToken), Payload, std::move(success), std::move(failure));
}

void EventsClient::UpdateBullseye(const std::string& accessToken, Success<const object&> success, Failure failure) {
    Ask(kGetBullseye, WithToken(accessToken), Payload, std::move(success), std::move(failure));
}

void EventsClient::RefreshEvents() {
    const Utils::RemoteConfigurationUtil& open = services->configuration.RemoteConfiguration();
    if (open.EnableTournaments) {
        Ask(
            kGetTournamentsRoute, {},
            [](ClientServices& at, const object& payload) { at.caches->TournamentCache.Load(payload); }, Success<>());
    }
    if (open.EnableBullseye) Ask(kGetBullseye, {}, UpdateBullseyeCache, Success<>());
}

void EventsClient::SignUpToTournament(const TournamentLeagueInfo& league, bool forceGems,
                                      Success<int32_t, int32_t> succeeded, Failure failure) {
    const PlayerShopCache::Payment shown = Caches().PlayerShopCache.Pay(league.EntryCost, 0, forceGems);
    Send(
        kSignUpToTournamentRoute,
        {{"league", league.Type}, {"forceGems", forceGems}, {"price", Price(league.EntryCost, 0)}},
        [shown](ClientServices& at, const object& payload) {
            at.caches->TournamentCache.UpdateCache(payload);
            const PlayerShopCache::Payment paid = SettlePayment(*at.caches, shown, payload);
            return std::tuple(paid.SoftCurrency, paid.HardCurrency);
        },
        std::move(succeeded), std::move(failure));
}

void EventsClient::RefreshTournament() {
    const auto tournament = Caches().TournamentCache.SignedTournament();
    if (tournament && tournament->MarkDirty()) {
        RefreshTournamentBracket(tournament);
    } else if (!Caches().TournamentCache.HasAvailableTournament()) {
        RefreshEvents();
    }
}

void EventsClient::RefreshTournamentBracket(const std::shared_ptr<PlayerTournamentInfo>& tournament) {
    SendOffQueue(
        kGetTournamentCurrentBracketRoute, {{"tournamentId", tournament->Id()}},
        [tournament, services = services](ClientServices&, const object& payload) {
            if (!tournament->UpdateBracket(payload)) EventsClient(services).RefreshEvents();
        },
        Success<>(), [tournament](const auto&, const auto&) { tournament->ClearDirty(); }, {.MaxRetries = 5});
}

void EventsClient::ClaimTournamentRewards(Success<const MetagamePrize&> success, Failure failure) {
    const auto tournament = Caches().TournamentCache.SignedTournament();
    if (!tournament || !tournament->LastBracket()) {
        if (failure) failure(Codes::NotFound, {});
        return;
    }
    Send(kClaimTournamentsRoute, {{"tournamentId", tournament->Id()}},
         [tournament](ClientServices& at, const object& payload) {
             const MetagamePrize prize = MetagamePrize::FromJson(payload);
             tournament->LastBracket()->ClaimedReward();
             CollectMetagamePrize(*at.caches, prize);
             return prize;
         },
         std::move(success),
         IgnoreConnectionLoss([tournament, failure = std::move(failure)](const std::string& code, const object& reply) {
             if (code == Codes::AlreadyClaimed) tournament->LastBracket()->ClaimedReward();
             if (failure) failure(code, reply);
         }),
         {.ErrorHandlingStrategy = ErrorHandlingStrategy::Recover});
}

void EventsClient::CollectPrize(const MetagamePrize& prize) { CollectMetagamePrize(Caches(), prize); }

void EventsClient::GetTournamentScoreCard(const std::string& playerPublicId, const std::string& tournamentId,
                                          Success<const TournamentScoreCardInfo&> success, Success<> failure) {
    const auto own = Caches().TournamentCache.SignedTournament();
    if (own && own->Id() == tournamentId && playerPublicId == Caches().PlayerCache.PublicId()) {
        TournamentScoreCardInfo card;
        for (const TournamentBracketInfo& bracket : own->Brackets) card.Rounds.push_back(bracket.ScoreCard);
        if (success) success(card);
        return;
    }
    SendOffQueue(
        kGetTournamentScoreCardRoute, {{"tournamentID", tournamentId}, {"playerPublicID", playerPublicId}},
        [](ClientServices&, const object& payload) {
            Get<boost::json::array>(payload, "scoresByRound");
            return TournamentScoreCardInfo{
                Utils::GetObjects(payload, "scoresByRound", TournamentRoundScoreCardInfo::FromJson)};
        },
        std::move(success), WithoutReason(std::move(failure)));
}

void EventsClient::BullseyeActivate(Success<> success, Failure failure) {
    Ask(kActivateBullseye, {}, UpdateBullseyeCache, std::move(success), std::move(failure));
}

void EventsClient::BullseyePlay(int32_t gameMode, Success<const BullseyeMatchInfo&> success, Failure failure) {
    matchFound = services->connection.Subscribe(kBullseyeMatchFound, [=, this](const object& push) {
        matchFound.End();
        const std::string code = Utils::GetWithDefault(push, "code", "");
        if (code != Codes::OK) {
            if (failure) failure(code, push);
            return;
        }
        const auto read = [](ClientServices& at, const object& found) {
            auto match = Utils::Convert<BullseyeMatchInfo>(boost::json::value(found));
            at.caches->BullseyeCache.SpendTicket();
            return match;
        };
        Reader(kBullseyeMatchFound, read, success, failure)(push);
    });
    // Stop waiting for the match first, because the back-end may also push an error.
    const Failure refused = Platform::WhileAlive(this, [this, failure](const std::string& code, const object& reply) {
        matchFound.End();
        if (failure) failure(code, reply);
    });
    Ask(kBullseyePlay, WithRegion({{"gameMode", gameMode}}, Caches().RegionCache), Ignore, Success<>(), refused);
}

void EventsClient::BullseyeClaimReward(int32_t gameMode, int32_t rewardIndex, Success<const MetagamePrize&> success,
                                       Failure failure) {
    // Send the request through the queue, so that it can be repeated if the reply is lost. The back-end recognizes the
    // repeated request by its id, and doesn't grant the reward twice.
    Send(
        kBullseyeClaimReward, {{"gameMode", gameMode}, {"rewardIndex", rewardIndex}},
        [](ClientServices& at, const object& payload) {
            const MetagamePrize prize = MetagamePrize::FromJson(payload);
            UpdateBullseyeCache(at, payload);
            CollectMetagamePrize(*at.caches, prize);
            return prize;
        },
        std::move(success), IgnoreConnectionLoss(ReconnectOnTimeout(std::move(failure))), RetryAfterReconnect());
}

void EventsClient::BullseyeMatchStillAlive(Success<bool> success, Failure failure) {
    Ask(
        kBullseyeMatchStillAlive, {},
        [](ClientServices&, const object& payload) { return Get<bool>(payload, "matchfound"); }, std::move(success),
        std::move(failure));
}

void EventsClient::SubscribeToPromotion(std::function<void()> callback) {
    roundQualification = services->connection.Subscribe(kPushTournamentQualifiedRoute, [=, this](const object&) {
        RefreshEvents();
        if (callback) callback();
    });
}

}  // namespace Metagame
