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

    // Searches for an opponent, and returns the price of the match in gems. The regular matches of a round cost no
    // gems. Pass true as burnWorstMatch if the player has already played all of them. The player then pays for an extra
    // match, whose result replaces that of their worst match.
    virtual int32_t RequestMatch(const PlayerTournamentInfo& tournament, const TournamentBracketInfo& bracket,
                                 OnMatchFound onMatchFound, AfterRequest afterRequest, OnFailure failure,
                                 bool burnWorstMatch, bool suggestConsumable) = 0;
    virtual void CancelMatch(std::function<void()> success, OnCancelFailed failure) = 0;
    virtual void UnsubscribeFromRoutes() = 0;
};

// Searches for opponents in the player's tournament.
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
