#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "net/messages/MatchResultMessages.h"

namespace Gameplay {

// The results of all players at the end of a match. The keys are the players' public ids.
using MatchResults = Utils::OrderedMap<std::string, Server::EndMatchPlayerResult>;

// Applies the result of a match to the player's data on this device. Each kind of match has its own handler.
// HandleReward() throws std::out_of_range if the player isn't in the results.
//
// Objects that a handler's constructor takes by reference must outlive the handler.
class IMatchRewardHandler {
public:
    virtual ~IMatchRewardHandler() = default;
    virtual void HandleReward(const MatchResults& results) = 0;
};

// Notified by the screen of a match when the app is paused or resumed, and when the screen is dismissed.
class IGameplayHandler {
public:
    virtual ~IGameplayHandler() = default;
    virtual void OnApplicationPause(bool paused) = 0;
    // Destroys the match world. Called when the screen is dismissed.
    virtual void Destroy() = 0;
};

// Controls a match from its start to the end screen.
class IMatchHandler : public IGameplayHandler {
public:
    // Returns whether the end screen has finished announcing the winner. Until then, the players' emoji appear over the
    // court. Afterwards, they appear on the end screen.
    virtual bool VictoryAnimationCompleted() const = 0;
    virtual bool MatchEnded() const = 0;
    virtual void SetRewardHandler(std::unique_ptr<IMatchRewardHandler> rewardHandler) = 0;
    // The next two functions show an emoji or a phrase on the end screen, next to the player who sent it. playerId is
    // the sender's id in the match.
    virtual void ShowEmojiOnMatchEnd(int32_t playerId, const std::string& emojiId) = 0;
    virtual void ShowSpeechOnMatchEnd(int32_t playerId, const std::string& speechId) = 0;
};

// The handler that a match's screen has until SetMatchHandler() is called. Ignores all calls.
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

// A handler that only calls `cleanup` when the screen is dismissed.
class GameplayCleanupHandler final : public IGameplayHandler {
public:
    explicit GameplayCleanupHandler(std::function<void()> cleanup) : cleanup(std::move(cleanup)) {}
    void OnApplicationPause(bool) override {}
    void Destroy() override { cleanup(); }

private:
    const std::function<void()> cleanup;
};

}  // namespace Gameplay
