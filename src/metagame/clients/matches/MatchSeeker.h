#pragma once

#include "metagame/clients/BackendClient.h"
#include "metagame/clients/matches/FoundMatch.h"
#include "platform/scene/Ref.h"

namespace Metagame {

// The base of the clients that look for matches. The back-end tells of the one that it has found unasked, on
// a route.
class MatchSeeker : public BackendClient, public Platform::Tracked {
protected:
    using OnMatchFound = IMatchmakingClient::OnMatchFound;
    using OnFailure = IMatchmakingClient::OnFailure;
    using OnCancelFailed = IMatchmakingClient::OnCancelFailed;
    // In which tour a match is played may stand in the push itself.
    using TourOf = std::function<std::string(const boost::json::object& found)>;

    MatchSeeker(Services services, const char* foundRoute)
        : BackendClient(std::move(services)), foundRoute(foundRoute) {}

    // Waits for one match, instead of whatever was awaited before. One of the callbacks is called.
    void Await(TourOf tourOf, bool suggestConsumable, OnMatchFound onMatchFound, OnFailure failure);
    void EndWaiting() { matchFound.End(); }

    // For the request that asks for the match. When it fails, nobody waits any more.
    static float EstimatedTime(ClientServices& at, const boost::json::object& payload);
    Failure EndingWith(OnFailure failure);
    // The game begins anew when it fails, but not for whoever has let others wait.
    static Options UntilEntered();
    // The cache knows until when somebody has to wait who has let others wait.
    static void NotePause(CacheCollection& caches, const boost::json::object& reply);
    // Ends the waiting when the back-end agrees.
    void Cancel(const char* route, boost::json::object body, std::function<void()> success, OnCancelFailed failure);

private:
    const char* const foundRoute;
    Platform::Subscription matchFound;
};

}  // namespace Metagame
