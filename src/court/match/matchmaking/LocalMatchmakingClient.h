#pragma once

#include "match/data/LocalGameplayMatchManager.h"
#include "match/data/MatchmakingResponse.h"
#include "metagame/clients/matches/IMatchmakingClient.h"
#include "platform/loop/CoroutineUtil.h"
#include "platform/scene/Ref.h"
#include "server/cluster/LocalMatchRemote.h"

namespace Metagame {

// Simulates matchmaking without a back-end. A match server in this process creates the match at once, but
// RequestMatch() reports it only after matchmakingTime seconds, as if it had searched for an opponent. RequestRematch()
// does nothing. All other requests succeed at once.
class LocalMatchmakingClient final : public IMatchmakingClient, public Platform::Tracked {
public:
    struct Player {
        std::string publicId;
        std::string accessToken;
    };

    // All references must outlive this object.
    LocalMatchmakingClient(Platform::Engine& engine, const Server::LocalMatchRemote& remote,
                           const LocalGameplayMatchManager& matches, Platform::CoroutineUtil coroutines,
                           float matchmakingTime, Player player, MatchmakingResponse response);

    int32_t pointsToWin = kNormalMatchPointsToWin;

    // Throws a std::runtime_error if the server can't create the match.
    void RequestMatch(OnMatchFound onMatchFound, AfterRequest afterRequest, OnFailure failure,
                      const std::string& tourId, bool suggestConsumable) override;
    void RequestRematch(OnMatchFound, OnFailure, const std::string&, bool) override {}
    void CancelMatch(std::function<void()> success, OnCancelFailed) override { success(); }
    void CancelRematch(std::function<void()> success, OnCancelFailed) override { success(); }
    void UnsubscribeFromRoutes() override {}
    void SubscribeToOpponentRematch(std::function<void()> success) override { success(); }
    void SubscribeToOpponentRematchCancel(std::function<void(const std::string&)> success) override { success(""); }
    void UnsubscribeFromOpponentRematch() override {}
    void UnsubscribeFromOpponentRematchCancel() override {}

private:
    protos::CreateMatchArg MakeRequest() const;

    Platform::Engine& engine;
    const Server::LocalMatchRemote& remote;
    const LocalGameplayMatchManager& matches;
    Platform::CoroutineUtil coroutines;
    const float matchmakingTime;
    const Player player;
    const MatchmakingResponse response;
};

}  // namespace Metagame
