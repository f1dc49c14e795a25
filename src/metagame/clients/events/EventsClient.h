#pragma once

#include "metagame/clients/BackendClient.h"
#include "platform/scene/Ref.h"

namespace Metagame {

struct BullseyeMatchInfo;
struct MetagamePrize;
class PlayerTournamentInfo;
struct TournamentLeagueInfo;
struct TournamentScoreCardInfo;

// Sends requests about tournaments and the Bullseye event to the back-end.
class EventsClient final : public BackendClient, public Platform::Tracked {
public:
    explicit EventsClient(Services services) : BackendClient(std::move(services)) {}

    // The next two functions load the events during the login, before the caches exist.
    void UpdateTournament(const std::string& accessToken, Success<const boost::json::object&> success,
                          Failure failure = {});
    void UpdateBullseye(const std::string& accessToken, Success<const boost::json::object&> success,
                        Failure failure = {});

    // Signs the player up for a tournament, and calls `succeeded` with the coins and gems that they have paid. If
    // forceGems is true, gems pay for any missing coins.
    void SignUpToTournament(const TournamentLeagueInfo& league, bool forceGems, Success<int32_t, int32_t> succeeded,
                            Failure failure = {});
    // Reloads the player's current tournament bracket. If the player isn't in a tournament, and the next tournament
    // isn't known yet, reloads all events instead.
    void RefreshTournament();
    void RefreshTournamentBracket(const std::shared_ptr<PlayerTournamentInfo>& tournament);
    void RefreshEvents();
    // Claims the rewards of the player's tournament. Fails if the player hasn't signed up for one.
    void ClaimTournamentRewards(Success<const MetagamePrize&> success, Failure failure = {});
    void CollectPrize(const MetagamePrize& prize);
    // Loads the results of a player's matches in a tournament. For the player of this device, the results in their
    // current tournament come from the caches.
    void GetTournamentScoreCard(const std::string& playerPublicId, const std::string& tournamentId,
                                Success<const TournamentScoreCardInfo&> success, Success<> failure = {});

    void BullseyeActivate(Success<> success, Failure failure = {});
    // Searches for a match, and calls `success` when one has been found. The match costs one ticket.
    void BullseyePlay(int32_t gameMode, Success<const BullseyeMatchInfo&> success, Failure failure = {});
    void BullseyeClaimReward(int32_t gameMode, int32_t rewardIndex, Success<const MetagamePrize&> success,
                             Failure failure = {});
    // Asks the back-end whether the player can still return to a Bullseye match, and passes the answer to `success`.
    void BullseyeMatchStillAlive(Success<bool> success, Failure failure = {});

    // Reloads the events and calls `callback` whenever a round of the player's tournament ends, until Dispose is
    // called.
    void SubscribeToPromotion(std::function<void()> callback = {});
    void Dispose() { roundQualification.End(); }

private:
    Platform::Subscription roundQualification, matchFound;
};

}  // namespace Metagame
