#pragma once

#include "metagame/clients/matches/MatchSeeker.h"

namespace Metagame {

// Searches for opponents on a tour, and arranges rematches.
class MatchmakingClient final : public IMatchmakingClient, public MatchSeeker {
public:
    using OnMatchFound = IMatchmakingClient::OnMatchFound;
    using OnFailure = IMatchmakingClient::OnFailure;
    using OnCancelFailed = IMatchmakingClient::OnCancelFailed;

    explicit MatchmakingClient(Services services);

    void RequestMatch(OnMatchFound onMatchFound, AfterRequest afterRequest, OnFailure failure,
                      const std::string& tourId, bool suggestConsumable) override;
    void RequestRematch(OnMatchFound onMatchFound, OnFailure failure, const std::string& tourId,
                        bool suggestConsumable) override;
    void CancelMatch(std::function<void()> success, OnCancelFailed failure) override;
    void CancelRematch(std::function<void()> success, OnCancelFailed failure) override;
    void UnsubscribeFromRoutes() override { EndWaiting(); }

    void SubscribeToOpponentRematch(std::function<void()> success) override;
    void SubscribeToOpponentRematchCancel(std::function<void(const std::string& cancellerId)> success) override;
    void UnsubscribeFromOpponentRematch() override { opponentAsks.End(); }
    void UnsubscribeFromOpponentRematchCancel() override { opponentCancels.End(); }

private:
    Platform::Subscription opponentAsks, opponentCancels;
};

// Does nothing. Used by screens that need a matchmaking client, but never search for a match.
class NullMatchmakingClient final : public IMatchmakingClient {
public:
    void RequestMatch(OnMatchFound, AfterRequest, OnFailure, const std::string&, bool) override {}
    void RequestRematch(OnMatchFound, OnFailure, const std::string&, bool) override {}
    void CancelMatch(std::function<void()>, OnCancelFailed) override {}
    void CancelRematch(std::function<void()>, OnCancelFailed) override {}
    void UnsubscribeFromRoutes() override {}
    void SubscribeToOpponentRematch(std::function<void()>) override {}
    void SubscribeToOpponentRematchCancel(std::function<void(const std::string&)>) override {}
    void UnsubscribeFromOpponentRematch() override {}
    void UnsubscribeFromOpponentRematchCancel() override {}
};

}  // namespace Metagame
