#pragma once

#include <optional>
#include <string>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/sync/server/InputWarnings.h"
#include "net/messages/InputMessage.h"
#include "net/session/IMatchServer.h"
#include "platform/loop/Time.h"

namespace Gameplay {

// Queues the inputs that players send. In each step, releases the inputs of each player's earliest waiting tick, so
// that later systems see them in order, even if the network delayed some of them.
//
// Players choose the ticks and values of their inputs. Inputs that no honest client sends are dropped with a warning,
// and a player who sends too many of them is disconnected.
class ECSServerInputHandlerSystem final : public Ecs::IExecuteSystem {
public:
    ECSServerInputHandlerSystem(Server::IMatchServer& session, InputContext& input, GameContext& game,
                                GameStateContext& gameState, const Platform::Time& time, const std::string& matchId);
    void Execute() override;

private:
    void CreateInputs(const InputMessage& message, int32_t senderId);
    void CreateInput(std::span<const uint8_t> bytes, int32_t senderId, int32_t globalTick);
    template <class Kind>
    void CreatePreInput(InputMessage::Record& record, int32_t senderId, int32_t globalTick);
    template <class Kind>
    bool IsAcceptable(const typename Kind::Input& component, int32_t globalTick) const;
    template <class Kind>
    bool IsDuplicate(const typename Kind::Input& component) const;
    void CreatePlayerStateResync(int32_t playerId);
    float SecondsOfPlay() const;

    InputContext& input;
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<InputEntity>& waitingInputs;
    const Ecs::Group<GameEntity>& globalClock;
    const Ecs::Group<GameStateEntity>& runningGame;
    const Platform::Time& time;
    std::optional<double> beginning;  // the time when the match began
    InputWarnings warnings;
    Platform::Subscription inputs;
    Platform::Subscription resyncs;
};

}  // namespace Gameplay
