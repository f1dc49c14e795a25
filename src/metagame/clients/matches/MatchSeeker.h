#pragma once

#include "metagame/clients/BackendClient.h"
#include "metagame/clients/matches/FoundMatch.h"
#include "platform/scene/Ref.h"

namespace Metagame {

// The base class of clients that search for matches. When the back-end has found a match, it sends a push message with
// the route `foundRoute`.
class MatchSeeker : public BackendClient, public Platform::Tracked {
protected:
    using OnMatchFound = IMatchmakingClient::OnMatchFound;
    using OnFailure = IMatchmakingClient::OnFailure;
    using OnCancelFailed = IMatchmakingClient::OnCancelFailed;
    // Returns the id of the tour in which the match takes place. `found` is the push message's description of the
    // match.
    using TourOf = std::function<std::string(const boost::json::object& found)>;

    MatchSeeker(Services services, const char* foundRoute)
        : BackendClient(std::move(services)), foundRoute(foundRoute) {}

    // Waits for one match, and then calls one of the two callbacks. If the client was already waiting, the callbacks of
    // the earlier call never run.
    void Await(TourOf tourOf, bool suggestConsumable, OnMatchFound onMatchFound, OnFailure failure);
    void EndWaiting() { matchFound.End(); }

    // The next two functions handle the reply to the request that starts the search. EstimatedTime returns the expected
    // waiting time. EndingWith returns a failure callback that stops waiting for a match and then calls `failure`.
    static float EstimatedTime(ClientServices& at, const boost::json::object& payload);
    Failure EndingWith(OnFailure failure);
    // Returns options for the request that starts the search. After a lost connection, the request is repeated. After
    // any other error, the game restarts, unless the player missed matches and only has to wait.
    static Options SearchRequestOptions();
    // Reads from the reply how long a player who missed matches must wait, and stores the end of this time in the
    // caches.
    static void StoreMatchCooldown(CacheCollection& caches, const boost::json::object& reply);
    // Cancels the search. The client stops waiting only after the back-end has confirmed this.
    void Cancel(const char* route, boost::json::object body, std::function<void()> success, OnCancelFailed failure);

private:
    const char* const foundRoute;
    Platform::Subscription matchFound;
};

}  // namespace Metagame
