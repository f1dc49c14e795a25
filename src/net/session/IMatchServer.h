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

// The longest period of a match in which no timer was running. More than a tick or two means that the rally was stuck.
struct ECSTimeoutsHealth {
    int32_t MaxTicksUnhealth = 0;
    int32_t MaxTickUnhealthBeginGlobalClock = 0;
};

}  // namespace Gameplay

namespace Server {

struct StateChangeBallMessage;
struct StateChangePlayerMessage;
struct LatencyLevelMessage;

// Statistics of a player's match for the back-end: points won by type of stroke, and rallies won while a skill of the
// player's string was active.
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

// In-match ids of players and spectators.
using GameIds = std::span<const int32_t>;

// The match session, as the match world sees it. Use it only on the main thread. Events are fired between the steps of
// the world.
class IMatchServer {
public:
    virtual ~IMatchServer() = default;

    // The inputs in one message, and the id of the player whose connection sent them.
    Platform::Event<const Gameplay::InputMessage&, int32_t> OnInputsHandler;
    // A player has joined a running match or returned to it, and needs its whole state.
    Platform::Event<int32_t> OnResyncHandler;
    Platform::Event<int32_t> OnCheatHandicapReachHandler;
    Platform::Event<int32_t> OnSpectatorJoinHandler;
    Platform::Event<int32_t> OnSpectatorLeftHandler;
    Platform::Event<float> OnCustomSlowdownFactor;

    // Developers' overrides of players' attributes, as JSON text by player id. Call GetStatsOverride only if
    // HasStatsOverride returns true.
    virtual bool HasStatsOverride() const = 0;
    virtual std::map<int32_t, std::string> GetStatsOverride() const = 0;

    // These functions send to every connection of the match.
    virtual void SendStartGame() = 0;
    virtual void SendLatencyLevel(const LatencyLevelMessage& message) = 0;
    // Ends the match. Only the first call has an effect.
    virtual void SendMatchEnd(std::map<Gameplay::Team, int32_t> scores,
                              const std::map<int32_t, IndividualMatchStats>& stats,
                              const std::vector<int32_t>& forfeiterIds, std::vector<Gameplay::ReplayInput> inputs,
                              const Gameplay::ECSTimeoutsHealth& timeoutsHealth,
                              const std::map<int32_t, std::string>& playerItemId,
                              const std::map<int32_t, std::string>& playerPackId) = 0;
    virtual void SendReplayMatchEnd(const std::map<Gameplay::Team, int32_t>& scores,
                                    const std::map<Gameplay::Team, bool>& forfeited) = 0;

    // These functions send to the given players and spectators, except those who are disconnected.
    virtual void SendBallStateChange(const StateChangeBallMessage& message, GameIds recipients) = 0;
    virtual void SendPlayerStateChange(const StateChangePlayerMessage& message, GameIds recipients) = 0;
    virtual void SendGameStateChange(const Gameplay::ECSGameStateRemoteStateComponent& record, GameIds recipients) = 0;
    virtual void SendEmoji(const Gameplay::ECSEmojiInputComponent& emoji, GameIds recipients) = 0;
};

}  // namespace Server
