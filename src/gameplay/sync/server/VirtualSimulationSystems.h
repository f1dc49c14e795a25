#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/tuning/GameConfig.h"

// Clients run ahead of the server, whose players stand at their latest inputs. Who has to be told where the ball or
// the players are gets them as they will be at his own moment: a copy flies or runs on in a world of its own, which
// is then thrown away. The match itself is never touched.

namespace Gameplay {

// For who comes (back) into the match, and for a player whose stroke or toss was rejected: his ball is on a way that
// the server's never took.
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
