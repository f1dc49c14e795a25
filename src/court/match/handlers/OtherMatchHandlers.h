#pragma once

#include "court/match/handlers/MatchHandler.h"

namespace Gameplay {

// Of matches against the tutorial's bot, which are served in this process: no connection can be lost.
class OnboardMatchHandler final : public NullMatchHandler, public Platform::Tracked {
public:
    struct Services {
        Server::GameMatch world;
        IGameplayClient& client;
        Marrowvale::UI::Loading loading;  // ends when the match begins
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

// Of a match that is watched again.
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

// Brings a player back to a target game whose connection was lost, as long as it still runs.
class BullseyeMatchHandler final {
public:
    struct Services {
        IGameplayClient& client;
        Marrowvale::UI::SceneWireframe& wireframe;
        UIConnectionUIHandler& connections;
        // Asks the back-end whether the game still runs.
        std::function<void(std::function<void(bool isAlive)> success, std::function<void()> failure)> matchStillAlive;
        std::function<void(bool restart)> restart;
    };
    explicit BullseyeMatchHandler(Services services);
    BullseyeMatchHandler(const BullseyeMatchHandler&) = delete;

private:
    void OnConnectError();

    const Services services;
    std::vector<Platform::Subscription> connection;
    const std::shared_ptr<char> life = std::make_shared<char>();  // answers that come late look for it
};

}  // namespace Gameplay
