#pragma once

#include "metagame/clients/BackendClient.h"
#include "metagame/clients/matches/FoundMatch.h"
#include "platform/scene/Ref.h"

namespace Metagame {

// Base class of the clients that search for matches. The back-end announces a found match with a push on foundRoute.
class MatchSeeker : public BackendClient, public Platform::Tracked {
protected:
    using OnMatchFound = IMatchmakingClient::OnMatchFound;
    using OnFailure = IMatchmakingClient::OnFailure;
    using OnCancelFailed = IMatchmakingClient::OnCancelFailed;
    // Returns the id of the tour in which the match is played. It may be part of the push.
    using TourOf = std::function<std::string(const boost::json::object& found)>;

    MatchSeeker(Services services, const char* foundRoute)
        : BackendClient(std::move(services)), foundRoute(foundRoute) {}

    // Waits for one match, and stops waiting for any earlier one. Calls one of the callbacks.
    void Await(TourOf tourOf, bool suggestConsumable, OnMatchFound onMatchFound, OnFailure failure);
    void EndWaiting() { matchFound.End(); }

    // Reader and failure callback for the request that starts the search. If the request fails, the client stops
    // waiting.
    static float EstimatedTime(ClientServices& at, const boost::json::object& payload);
    Failure EndingWith(OnFailure failure);
    // Options for the request that starts the search. If it fails, the game restarts, unless the player is temporarily
    // blocked for having missed a match.
    static Options UntilEntered();
    // Stores in the caches how long the player is blocked from searching because they have missed a match.
    static void NotePause(CacheCollection& caches, const boost::json::object& reply);
    // Stops waiting once the back-end has confirmed the cancellation.
    void Cancel(const char* route, boost::json::object body, std::function<void()> success, OnCancelFailed failure);

private:
    const char* const foundRoute;
    Platform::Subscription matchFound;
};

}  // namespace Metagame
