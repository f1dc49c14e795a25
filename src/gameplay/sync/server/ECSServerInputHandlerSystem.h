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

// Takes in what players send and releases it one tick of the player's time a step, so that everything behind it
// sees a player's inputs in their order, whatever the network did to them.
//
// Players choose the ticks and the values of their inputs. What no honest client sends is dropped with a warning, and
// who sends nothing else loses his connection.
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
    std::optional<double> beginning;  // of the match
    InputWarnings warnings;
    Platform::Subscription inputs;
    Platform::Subscription resyncs;
};

}  // namespace Gameplay
