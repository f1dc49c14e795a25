#pragma once

#include "metagame/clients/matches/MatchSeeker.h"

namespace Metagame {

class PlayerTournamentInfo;
class TournamentBracketInfo;

class ITournamentMatchmakingClient {
public:
    using OnMatchFound = IMatchmakingClient::OnMatchFound;
    using AfterRequest = IMatchmakingClient::AfterRequest;
    using OnFailure = IMatchmakingClient::OnFailure;
    using OnCancelFailed = IMatchmakingClient::OnCancelFailed;

    virtual ~ITournamentMatchmakingClient() = default;

    // Returns the price in gems. With burnWorstMatch, a player who has played all matches of the round pays for another
    // one, which replaces their worst result.
    virtual int32_t RequestMatch(const PlayerTournamentInfo& tournament, const TournamentBracketInfo& bracket,
                                 OnMatchFound onMatchFound, AfterRequest afterRequest, OnFailure failure,
                                 bool burnWorstMatch, bool suggestConsumable) = 0;
    virtual void CancelMatch(std::function<void()> success, OnCancelFailed failure) = 0;
    virtual void UnsubscribeFromRoutes() = 0;
};

// Finds opponents in the player's tournament.
class TournamentMatchmakingClient final : public ITournamentMatchmakingClient, public MatchSeeker {
public:
    using OnMatchFound = IMatchmakingClient::OnMatchFound;
    using OnFailure = IMatchmakingClient::OnFailure;
    using OnCancelFailed = IMatchmakingClient::OnCancelFailed;

    explicit TournamentMatchmakingClient(Services services);

    int32_t RequestMatch(const PlayerTournamentInfo& tournament, const TournamentBracketInfo& bracket,
                         OnMatchFound onMatchFound, AfterRequest afterRequest, OnFailure failure, bool burnWorstMatch,
                         bool suggestConsumable) override;
    void CancelMatch(std::function<void()> success, OnCancelFailed failure) override;
    void UnsubscribeFromRoutes() override { EndWaiting(); }
};

}  // namespace Metagame
