#pragma once

#include <functional>
#include <memory>
#include <string>

#include "gameplay/simulation/tuning/GameRemoteConfig.h"
#include "match/data/MatchmakingData.h"
#include "net/client/IGameplayClient.h"

namespace Metagame {

// Finds matches against other players.
class IMatchmakingClient {
public:
    // Called with a match that the player can join. The gameplay client isn't connected yet.
    using OnMatchFound = std::function<void(const MatchmakingData&, std::unique_ptr<Gameplay::IGameplayClient>,
                                            const Gameplay::GameRemoteConfig&)>;
    using AfterRequest = std::function<void(float estimatedSeconds)>;
    using OnFailure = std::function<void(const std::string& code, const std::string& message)>;
    using OnCancelFailed = std::function<void(const std::string& code)>;

    virtual ~IMatchmakingClient() = default;

    // If suggestConsumable is true, the player is offered consumables before the match, and the match waits for their
    // choice.
    virtual void RequestMatch(OnMatchFound onMatchFound, AfterRequest afterRequest, OnFailure failure,
                              const std::string& tourId, bool suggestConsumable) = 0;
    virtual void RequestRematch(OnMatchFound onMatchFound, OnFailure failure, const std::string& tourId,
                                bool suggestConsumable) = 0;
    virtual void CancelMatch(std::function<void()> success, OnCancelFailed failure) = 0;
    virtual void CancelRematch(std::function<void()> success, OnCancelFailed failure) = 0;
    virtual void UnsubscribeFromRoutes() = 0;

    virtual void SubscribeToOpponentRematch(std::function<void()> success) = 0;
    // Passes the public id of the player who has cancelled the rematch.
    virtual void SubscribeToOpponentRematchCancel(std::function<void(const std::string& cancellerId)> success) = 0;
    virtual void UnsubscribeFromOpponentRematch() = 0;
    virtual void UnsubscribeFromOpponentRematchCancel() = 0;
};

}  // namespace Metagame
