#pragma once

#include "metagame/clients/BackendClient.h"

namespace Metagame {

struct BullseyeMatchInfo;
struct MetagamePrize;
class PlayerTournamentInfo;
struct TournamentLeagueInfo;
struct TournamentScoreCardInfo;

// Tournaments and the Bullseye event.
class EventsClient final : public BackendClient {
public:
    explicit EventsClient(Services services) : BackendClient(std::move(services)) {}

    // For the loader, before there are caches.
    void UpdateTournament(const std::string& accessToken, Success<const boost::json::object&> success,
                          Failure failure = {});
    void UpdateBullseye(const std::string& accessToken, Success<const boost::json::object&> success,
                        Failure failure = {});

    // With the coins and gems that it cost. Gems may stand in for missing coins.
    void SignUpToTournament(const TournamentLeagueInfo& league, bool forceGems, Success<int32_t, int32_t> succeeded,
                            Failure failure = {});
    // After a match: the player's bracket, or both events when there is nothing to show.
    void RefreshTournament();
    void RefreshTournamentBracket(const std::shared_ptr<PlayerTournamentInfo>& tournament);
    void RefreshEvents();
    // Fails without a tournament that the player has signed up to.
    void ClaimTournamentRewards(Success<const MetagamePrize&> success, Failure failure = {});
    void CollectPrize(const MetagamePrize& prize);
    // The player's own are known here.
    void GetTournamentScoreCard(const std::string& playerPublicId, const std::string& tournamentId,
                                Success<const TournamentScoreCardInfo&> success, Success<> failure = {});

    void BullseyeActivate(Success<> success, Failure failure = {});
    // Succeeds when a match has been found, which costs a ticket.
    void BullseyePlay(int32_t gameMode, Success<const BullseyeMatchInfo&> success, Failure failure = {});
    void BullseyeClaimReward(int32_t gameMode, int32_t rewardIndex, Success<const MetagamePrize&> success,
                             Failure failure = {});
    // Whether there is one to go back to.
    void BullseyeMatchStillAlive(Success<bool> success, Failure failure = {});

    // While the hub is shown: the end of a tournament's round refreshes the events.
    void SubscribeToPromotion(std::function<void()> callback = {});
    void Dispose() { roundQualification.End(); }

private:
    Platform::Subscription roundQualification, matchFound;
};

}  // namespace Metagame
