#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "net/messages/MatchResultMessages.h"

namespace Gameplay {

// What everybody has at the end of a match, by public id.
using MatchResults = Utils::OrderedMap<std::string, Server::EndMatchPlayerResult>;

// Takes what a match brought the player over into what the device knows of him. Each kind of match has its
// own. All that is lent to a handler must outlive it; a result without the player is a std::out_of_range.
class IMatchRewardHandler {
public:
    virtual ~IMatchRewardHandler() = default;
    virtual void HandleReward(const MatchResults& results) = 0;
};

// What a match's screen steers of its match.
class IGameplayHandler {
public:
    virtual ~IGameplayHandler() = default;
    virtual void OnApplicationPause(bool paused) = 0;
    // The screen goes, and the world with it.
    virtual void Destroy() = 0;
};

// Leads a match from its start to the screen of its end.
class IMatchHandler : public IGameplayHandler {
public:
    // Whether the end's screen has shown who won. Until then, emotions are shown over the court.
    virtual bool VictoryAnimationCompleted() const = 0;
    virtual bool MatchEnded() const = 0;
    virtual void SetRewardHandler(std::unique_ptr<IMatchRewardHandler> rewardHandler) = 0;
    // Both on the screen of the end, by in-match id.
    virtual void ShowEmojiOnMatchEnd(int32_t playerId, const std::string& emojiId) = 0;
    virtual void ShowSpeechOnMatchEnd(int32_t playerId, const std::string& speechId) = 0;
};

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

// Does no more than to end a world.
class GameplayCleanupHandler final : public IGameplayHandler {
public:
    explicit GameplayCleanupHandler(std::function<void()> cleanup) : cleanup(std::move(cleanup)) {}
    void OnApplicationPause(bool) override {}
    void Destroy() override { cleanup(); }

private:
    const std::function<void()> cleanup;
};

}  // namespace Gameplay
