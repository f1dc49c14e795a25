#pragma once

#include "app/home/LineConnection.h"
#include "metagame/clients/matchmaking/IMatchmakingClient.h"
#include "match/data/LocalGameplayMatchManager.h"
#include "platform/loop/CoroutineUtil.h"
#include "platform/loop/Engine.h"

namespace App {

// Asks a back-end for matches over a LineConnection.
class HomeMatchmakingClient final : public Metagame::IMatchmakingClient {
public:
    // What it is given must outlive it.
    HomeMatchmakingClient(Platform::Engine& engine, LineConnection& backend, const Metagame::LocalGameplayMatchManager& matches);
    ~HomeMatchmakingClient() override;

    void RequestMatch(OnMatchFound onMatchFound, AfterRequest afterRequest, OnFailure failure, const std::string& tourId,
                      bool suggestConsumable) override;
    void RequestRematch(OnMatchFound onMatchFound, OnFailure failure, const std::string& tourId,
                        bool suggestConsumable) override;
    void CancelMatch(std::function<void()> success, OnCancelFailed failure) override;
    void CancelRematch(std::function<void()> success, OnCancelFailed failure) override;
    void UnsubscribeFromRoutes() override;

    void SubscribeToOpponentRematch(std::function<void()> success) override;
    void SubscribeToOpponentRematchCancel(std::function<void(const std::string&)> success) override;
    void UnsubscribeFromOpponentRematch() override;
    void UnsubscribeFromOpponentRematchCancel() override;

private:
    void Await(OnMatchFound onMatchFound, OnFailure failure, const std::string& tourId, bool suggestConsumable);
    void Cancel(const char* route, std::function<void()> success, OnCancelFailed failure);

    Platform::Engine& engine;
    LineConnection& backend;
    const Metagame::LocalGameplayMatchManager& matches;
    bool isWaiting = false;
};

}  // namespace App
