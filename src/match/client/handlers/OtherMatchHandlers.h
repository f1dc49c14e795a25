#pragma once

#include "match/client/handlers/MatchHandler.h"

namespace Gameplay {

// Holds the place until a world brings a handler of its own.
class NullMatchHandler : public IMatchHandler {
public:
    bool VictoryAnimationCompleted() const override { return true; }
    bool MatchEnded() const override { return false; }
    void SetRewardHandler(std::unique_ptr<IMatchRewardHandler>) override {}
    void ShowEmojiOnMatchEnd(int32_t, const std::string&) override {}
    void ShowSpeechOnMatchEnd(int32_t, const std::string&) override {}
    void OnApplicationPause(bool) override {}
    void Destroy() override {}
};

// Of matches against the tutorial's bot, which are served in this process: no connection can be lost.
class OnboardMatchHandler final : public NullMatchHandler, public Platform::Tracked {
public:
    struct Services {
        Server::GameMatch world;
        IGameplayClient& client;
        Marrowvale::UI::SceneWireframe& wireframe;
        IMatchScreen& screen;
        IGameMonitor& monitor;
        Platform::CoroutineUtil coroutines;
        std::function<void()> cleanup;
    };
    explicit OnboardMatchHandler(Services services);

    void SetRewardHandler(std::unique_ptr<IMatchRewardHandler> handler) override {
        rewardHandler = std::move(handler);
    }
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
        std::function<void(std::function<void(bool isAlive)> success, std::function<void()> failure)>
            matchStillAlive;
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

// Numbers the steps of the tutorial, and tells the back-end of those that are done.
class OnboardHandler final {
public:
    // By the tutorial's name and the step's number.
    using FinishTutorialStep =
        std::function<void(const std::string& tutorial, int32_t step, std::function<void()> success)>;
    explicit OnboardHandler(FinishTutorialStep finishStep) : finishStep(std::move(finishStep)) {}

    // Each leads to the next.
    void AddStep(GameStateEntity& step);
    void FinishPointsPractice(std::function<void()> success) const { Finish(1, std::move(success)); }
    void FinishStrongStrokesPractice(std::function<void()> success) const { Finish(0, std::move(success)); }

private:
    void Finish(int32_t step, std::function<void()> success) const {
        finishStep("gameplay_startup_tutorial", step, std::move(success));
    }

    const FinishTutorialStep finishStep;
    int32_t index = 0;
};

}  // namespace Gameplay
