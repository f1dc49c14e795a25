#pragma once

#include "court/match/handlers/MatchHandler.h"

namespace Gameplay {

// Handles a tutorial match against a bot. The match server runs in the same process, so the connection can't be lost.
class OnboardMatchHandler final : public NullMatchHandler, public Platform::Tracked {
public:
    struct Services {
        Server::GameMatch world;
        IGameplayClient& client;
        Marrowvale::UI::Loading loading;  // ends when the match starts
        IMatchScreen& screen;
        IGameMonitor& monitor;
        Platform::CoroutineUtil coroutines;
        std::function<void()> cleanup;
    };
    explicit OnboardMatchHandler(Services services);

    void SetRewardHandler(std::unique_ptr<IMatchRewardHandler> handler) override { rewardHandler = std::move(handler); }
    void Destroy() override { services.cleanup(); }

private:
    void OnMatchEnded(const Server::MatchEndedMessage& message);

    Services services;
    std::unique_ptr<IMatchRewardHandler> rewardHandler;
};

class ReplayMatchHandler final : public NullMatchHandler, public Platform::Tracked {
public:
    struct Services {
        Server::GameMatch world;
        IGameplayClient& client;
        Platform::CoroutineUtil coroutines;
        std::function<void()> dismissLoading;
        std::function<void(const Server::ReplayMatchEndedMessage&)> showEnd;
        std::function<void()> cleanup;
    };
    explicit ReplayMatchHandler(Services services);

    void Destroy() override { services.cleanup(); }

private:
    Services services;
};

// Reconnects the player to a Bullseye match after a connection loss, or restarts the app if the match is over.
class BullseyeMatchHandler final {
public:
    struct Services {
        IGameplayClient& client;
        Marrowvale::UI::SceneWireframe& wireframe;
        UIConnectionUIHandler& connections;
        // Asks the back-end whether the match is still running.
        std::function<void(std::function<void(bool isAlive)> success, std::function<void()> failure)> matchStillAlive;
        std::function<void(bool restart)> restart;
    };
    explicit BullseyeMatchHandler(Services services);
    BullseyeMatchHandler(const BullseyeMatchHandler&) = delete;

private:
    void OnConnectError();

    const Services services;
    std::vector<Platform::Subscription> connection;
    const std::shared_ptr<char> life = std::make_shared<char>();  // lets late responses detect that this object is gone
};

}  // namespace Gameplay
