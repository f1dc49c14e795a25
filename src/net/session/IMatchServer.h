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

// The longest stretch of a match in which nothing was counting down. More than a tick or two means that the
// rally had come to a halt.
struct ECSTimeoutsHealth {
    int32_t MaxTicksUnhealth = 0;
    int32_t MaxTickUnhealthBeginGlobalClock = 0;
};

}  // namespace Gameplay

namespace Server {

struct StateChangeBallMessage;
struct StateChangePlayerMessage;
struct LatencyLevelMessage;

// What the back-end learns of a player's match: winners by the stroke that made them, and won rallies in
// which a string skill was in use.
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

// Players and spectators of a match by their in-match ids.
using GameIds = std::span<const int32_t>;

// The match session as a match world sees it. Everything happens on the main thread; the events are raised
// between two steps of the world.
class IMatchServer {
public:
    virtual ~IMatchServer() = default;

    // A batch of inputs with the player whose connection sent it.
    Platform::Event<const Gameplay::InputMessage&, int32_t> OnInputsHandler;
    // Somebody came (back) into a match that runs and needs its whole state.
    Platform::Event<int32_t> OnResyncHandler;
    Platform::Event<int32_t> OnCheatHandicapReachHandler;
    Platform::Event<int32_t> OnSpectatorJoinHandler;
    Platform::Event<int32_t> OnSpectatorLeftHandler;
    Platform::Event<float> OnCustomSlowdownFactor;

    // Developers' overrides of attributes, JSON texts by player. Asking for them where there are none is an
    // error.
    virtual bool HasStatsOverride() const = 0;
    virtual std::map<int32_t, std::string> GetStatsOverride() const = 0;

    // These go to every connection of the match.
    virtual void SendStartGame() = 0;
    virtual void SendLatencyLevel(const LatencyLevelMessage& message) = 0;
    // Ends the match; only the first call counts.
    virtual void SendMatchEnd(std::map<Gameplay::Team, int32_t> scores,
                              const std::map<int32_t, IndividualMatchStats>& stats,
                              const std::vector<int32_t>& forfeiterIds, std::vector<Gameplay::ReplayInput> inputs,
                              const Gameplay::ECSTimeoutsHealth& timeoutsHealth,
                              const std::map<int32_t, std::string>& playerItemId,
                              const std::map<int32_t, std::string>& playerPackId) = 0;
    virtual void SendReplayMatchEnd(const std::map<Gameplay::Team, int32_t>& scores,
                                    const std::map<Gameplay::Team, bool>& forfeited) = 0;

    // These go to the given players and spectators, as far as they are connected.
    virtual void SendBallStateChange(const StateChangeBallMessage& message, GameIds recipients) = 0;
    virtual void SendPlayerStateChange(const StateChangePlayerMessage& message, GameIds recipients) = 0;
    virtual void SendGameStateChange(const Gameplay::ECSGameStateRemoteStateComponent& record, GameIds recipients) = 0;
    virtual void SendEmoji(const Gameplay::ECSEmojiInputComponent& emoji, GameIds recipients) = 0;
};

}  // namespace Server
