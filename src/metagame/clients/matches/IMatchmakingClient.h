#pragma once

#include <functional>
#include <memory>
#include <string>

#include "gameplay/simulation/tuning/GameRemoteConfig.h"
#include "match/data/MatchmakingData.h"
#include "net/client/IGameplayClient.h"

namespace Metagame {

// Searches for opponents.
class IMatchmakingClient {
public:
    // Called when a match has been found. The gameplay client in the arguments isn't connected yet.
    using OnMatchFound = std::function<void(const MatchmakingData&, std::unique_ptr<Gameplay::IGameplayClient>,
                                            const Gameplay::GameRemoteConfig&)>;
    using AfterRequest = std::function<void(float estimatedSeconds)>;
    using OnFailure = std::function<void(const std::string& code, const std::string& message)>;
    using OnCancelFailed = std::function<void(const std::string& code)>;

    virtual ~IMatchmakingClient() = default;

    // The next two functions search for a match. If suggestConsumable is true, the player can choose consumables before
    // the match, and the match waits for this choice.
    virtual void RequestMatch(OnMatchFound onMatchFound, AfterRequest afterRequest, OnFailure failure,
                              const std::string& tourId, bool suggestConsumable) = 0;
    virtual void RequestRematch(OnMatchFound onMatchFound, OnFailure failure, const std::string& tourId,
                                bool suggestConsumable) = 0;
    virtual void CancelMatch(std::function<void()> success, OnCancelFailed failure) = 0;
    virtual void CancelRematch(std::function<void()> success, OnCancelFailed failure) = 0;
    virtual void UnsubscribeFromRoutes() = 0;

    virtual void SubscribeToOpponentRematch(std::function<void()> success) = 0;
    // `success` is called whenever the opponent cancels a rematch. Its argument is the public id of the player who
    // cancelled.
    virtual void SubscribeToOpponentRematchCancel(std::function<void(const std::string& cancellerId)> success) = 0;
    virtual void UnsubscribeFromOpponentRematch() = 0;
    virtual void UnsubscribeFromOpponentRematchCancel() = 0;
};

}  // namespace Metagame
