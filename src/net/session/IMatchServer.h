#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "ecs/components/Team.h"
#include "net/replay/ReplayInput.h"
#include "platform/loop/Event.h"

namespace Gameplay {

struct ECSGameStateRemoteStateComponent;
struct ECSEmojiInputComponent;
class InputMessage;

// The longest period in which no timer of the match was running: its length in ticks, and the tick at which it began. A
// period of more than one or two ticks means that the rally was stuck.
struct ECSTimeoutsHealth {
    int32_t MaxTicksUnhealth = 0;
    int32_t MaxTickUnhealthBeginGlobalClock = 0;
};

}  // namespace Gameplay

namespace Server {

struct StateChangeBallMessage;
struct StateChangePlayerMessage;
struct LatencyLevelMessage;

// Statistics of a player in a match, which the back-end receives. They count the points that the player won with each
// type of stroke, and the rallies that the player won while a skill of their racket string was active.
struct IndividualMatchStats {
    int32_t serverWinner = 0;
    int32_t volleyWinner = 0;
    int32_t backhandWinner = 0;
    int32_t forehandWinner = 0;
    int32_t longcatchWonRally = 0;
    int32_t quickCatchWonRally = 0;
    int32_t powerBuffWonRally = 0;

    friend bool operator==(const IndividualMatchStats&, const IndividualMatchStats&) = default;
};

// The in-match ids of players and spectators.
using GameIds = std::span<const int32_t>;

// A match's session on the server. The match world uses it to send messages and to end the match. Use it only on the
// main thread. Events are fired between the steps of the match world.
class IMatchServer {
public:
    virtual ~IMatchServer() = default;

    // Fired when inputs have been received. The second argument is the id of the player who sent them.
    Platform::Event<const Gameplay::InputMessage&, int32_t> OnInputsHandler;
    // Fired when a player or spectator needs the complete state of the running match, for example after joining or
    // reconnecting. The argument is their in-match id.
    Platform::Event<int32_t> OnResyncHandler;
    Platform::Event<int32_t> OnCheatHandicapReachHandler;
    Platform::Event<int32_t> OnSpectatorJoinHandler;
    Platform::Event<int32_t> OnSpectatorLeftHandler;
    Platform::Event<float> OnCustomSlowdownFactor;

    // GetStatsOverride returns the player attributes that developers have overridden for this match, as JSON by player
    // id. Call it only if HasStatsOverride returns true.
    virtual bool HasStatsOverride() const = 0;
    virtual std::map<int32_t, std::string> GetStatsOverride() const = 0;

    // The functions from here to SendReplayMatchEnd send a message to all players and spectators.
    virtual void SendStartGame() = 0;
    virtual void SendLatencyLevel(const LatencyLevelMessage& message) = 0;
    // Ends the match and sends its result. Does nothing if the match has already ended.
    virtual void SendMatchEnd(std::map<Gameplay::Team, int32_t> scores,
                              const std::map<int32_t, IndividualMatchStats>& stats,
                              const std::vector<int32_t>& forfeiterIds, std::vector<Gameplay::ReplayInput> inputs,
                              const Gameplay::ECSTimeoutsHealth& timeoutsHealth,
                              const std::map<int32_t, std::string>& playerItemId,
                              const std::map<int32_t, std::string>& playerPackId) = 0;
    virtual void SendReplayMatchEnd(const std::map<Gameplay::Team, int32_t>& scores,
                                    const std::map<Gameplay::Team, bool>& forfeited) = 0;

    // The functions from here on send a message only to the given players and spectators. Those who are disconnected
    // are skipped.
    virtual void SendBallStateChange(const StateChangeBallMessage& message, GameIds recipients) = 0;
    virtual void SendPlayerStateChange(const StateChangePlayerMessage& message, GameIds recipients) = 0;
    virtual void SendGameStateChange(const Gameplay::ECSGameStateRemoteStateComponent& record, GameIds recipients) = 0;
    virtual void SendEmoji(const Gameplay::ECSEmojiInputComponent& emoji, GameIds recipients) = 0;
};

}  // namespace Server
