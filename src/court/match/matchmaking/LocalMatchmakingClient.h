#pragma once

#include "match/data/LocalGameplayMatchManager.h"
#include "match/data/MatchmakingResponse.h"
#include "metagame/clients/matches/IMatchmakingClient.h"
#include "platform/loop/CoroutineUtil.h"
#include "platform/scene/Ref.h"
#include "server/cluster/LocalMatchRemote.h"

namespace Metagame {

// Has the match made at once by a server in this process, and finds it after a while. Everything else that
// one may ask of a matchmaking succeeds at once.
class LocalMatchmakingClient final : public IMatchmakingClient, public Platform::Tracked {
public:
    struct Player {
        std::string publicId;
        std::string accessToken;
    };

    // What it is given by reference must outlive it.
    LocalMatchmakingClient(Platform::Engine& engine, const Server::LocalMatchRemote& remote,
                           const LocalGameplayMatchManager& matches, Platform::CoroutineUtil coroutines,
                           float matchmakingTime, Player player, MatchmakingResponse response);

    int32_t pointsToWin = kNormalMatchPointsToWin;

    // Throws a std::runtime_error when the server makes no match.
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
