#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"

// These systems tell a client where the ball and the players are at the client's own tick. The match server hasn't
// simulated that tick yet, because it simulates each player only up to the tick of their latest input. So these systems
// simulate a copy of the ball or player in a temporary world. The match itself isn't changed.

namespace Gameplay {

// Sends the ball to clients that join or rejoin. Also sends it to players whose stroke or toss was rejected, because
// their client shows a flight that never happened on the match server.
class ECSBallVirtualSimulationSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallVirtualSimulationSystem(GameContext& game, GameStateContext& gameState, InputContext& input,
                                   RemoteStateContext& remoteState, const GameConfig& config);
    void Execute() override;

private:
    void AnswerRejection(const InputEntity& rejected, const GameEntity& player);
    void Send(int32_t ticksAhead, int32_t recipientId);

    GameContext& game;
    RemoteStateContext& remoteState;
    const GameConfig& config;
    const Ecs::Group<InputEntity>& rejections;
    const Ecs::Group<InputEntity>& resyncs;
    const Ecs::Group<GameEntity>& globalClock;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameStateEntity>& rules;
};

class ECSPlayerVirtualSimulationSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerVirtualSimulationSystem(const GameConfig& config, GameContext& game, InputContext& input,
                                     RemoteStateContext& remoteState);
    void Execute() override;

private:
    void Send(const GameEntity& player, int32_t ticksAhead, int32_t recipientId);

    const GameConfig& config;
    GameContext& game;
    RemoteStateContext& remoteState;
    const Ecs::Group<InputEntity>& resyncs;
    const Ecs::Group<GameEntity>& globalClock;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
