#pragma once

#include "metagame/clients/BackendClient.h"

namespace Metagame {

struct BullseyeMatchInfo;
struct MetagamePrize;
class PlayerTournamentInfo;
struct TournamentLeagueInfo;
struct TournamentScoreCardInfo;

// Requests about tournaments and the Bullseye event.
class EventsClient final : public BackendClient {
public:
    explicit EventsClient(Services services) : BackendClient(std::move(services)) {}

    // Load the events during the login, before the caches exist.
    void UpdateTournament(const std::string& accessToken, Success<const boost::json::object&> success,
                          Failure failure = {});
    void UpdateBullseye(const std::string& accessToken, Success<const boost::json::object&> success,
                        Failure failure = {});

    // On success, passes the coins and gems that the player has paid. With forceGems, gems pay for missing coins.
    void SignUpToTournament(const TournamentLeagueInfo& league, bool forceGems, Success<int32_t, int32_t> succeeded,
                            Failure failure = {});
    // Updates the player's tournament after a match. If the player isn't in one and none is open, reloads all events.
    void RefreshTournament();
    void RefreshTournamentBracket(const std::shared_ptr<PlayerTournamentInfo>& tournament);
    void RefreshEvents();
    // Fails if the player hasn't signed up for a tournament.
    void ClaimTournamentRewards(Success<const MetagamePrize&> success, Failure failure = {});
    void CollectPrize(const MetagamePrize& prize);
    // The player's own score card comes from the caches, without a request.
    void GetTournamentScoreCard(const std::string& playerPublicId, const std::string& tournamentId,
                                Success<const TournamentScoreCardInfo&> success, Success<> failure = {});

    void BullseyeActivate(Success<> success, Failure failure = {});
    // Succeeds when a match has been found, which uses up one ticket.
    void BullseyePlay(int32_t gameMode, Success<const BullseyeMatchInfo&> success, Failure failure = {});
    void BullseyeClaimReward(int32_t gameMode, int32_t rewardIndex, Success<const MetagamePrize&> success,
                             Failure failure = {});
    // On success, passes whether the player can still return to a Bullseye match.
    void BullseyeMatchStillAlive(Success<bool> success, Failure failure = {});

    // Reloads the events whenever a round of the player's tournament ends. Used while the hub is shown.
    void SubscribeToPromotion(std::function<void()> callback = {});
    void Dispose() { roundQualification.End(); }

private:
    Platform::Subscription roundQualification, matchFound;
};

}  // namespace Metagame
