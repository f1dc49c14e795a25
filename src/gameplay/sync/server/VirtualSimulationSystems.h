#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"

// Clients run ahead of the server, where each player is at the tick of their latest input. If a client must be told
// where the ball or the players are, it gets them as they will be at its own tick: a copy is simulated up to that tick
// in a separate world, which is then discarded. The match itself is never changed.

namespace Gameplay {

// Sends the ball to clients that join or rejoin, and to players whose stroke or toss was rejected, because their client
// shows a flight that never happened on the server.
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
