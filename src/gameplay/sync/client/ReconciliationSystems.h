#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/receive/IReceivePositionWaitTimerUtil.h"
#include "gameplay/sync/client/Inbox.h"
#include "net/client/IMatchStateClient.h"

// After each input that the match server applies, it sends the state that the player or ball has at the input's tick.
// The client compares this state with its own prediction for that tick. If the two differ, the client takes over the
// received state, and resimulates all ticks since then.

namespace Gameplay {

// Stores the received states of balls until they are applied. Each step of the client applies only the oldest one.
class ECSBallStateDeserializerSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallStateDeserializerSystem(IMatchStateClient& client, RemoteStateContext& remoteState);
    void Execute() override {}

private:
    Inbox inbox;
};

class ECSPlayerStateDeserializerSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerStateDeserializerSystem(IMatchStateClient& client, RemoteStateContext& remoteState);
    void Execute() override {}

private:
    Inbox inbox;
};

// Marks a received ball state as local if the local player struck the ball last.
class ECSLocalRemoteBallSystem final : public Ecs::IExecuteSystem {
public:
    ECSLocalRemoteBallSystem(GameContext& game, RemoteStateContext& remoteState);
    void Execute() override;

private:
    const Ecs::Group<RemoteStateEntity>& balls;
    const Ecs::Group<GameEntity>& localPlayers;
};

// Marks the ball in the match world as local if the local player struck it last.
class ECSLocalBallSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSLocalBallSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& localPlayers;
};

class ECSBallRemoteStateProcessSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallRemoteStateProcessSystem(GameContext& game, RemoteStateContext& remoteState, HistoryContext& history);
    void Execute() override;

private:
    void ProcessRemoteState(GameEntity& ball, const RemoteStateEntity& state);

    HistoryContext& history;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<RemoteStateEntity>& states;
};

class ECSPlayerRemoteStateProcessSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerRemoteStateProcessSystem(GameContext& game, RemoteStateContext& remoteState, HistoryContext& history,
                                      Utils::IReceivePositionWaitTimerUtil& receivePositionWaitTimer);
    void Execute() override;

private:
    void ProcessRemoteState(GameEntity& player, const RemoteStateEntity& state);

    RemoteStateContext& remoteState;
    HistoryContext& history;
    Utils::IReceivePositionWaitTimerUtil& receivePositionWaitTimer;
    const Ecs::Group<GameEntity>& players;
};

class ECSClientRemoteStateParserSystems final : public Feature {
public:
    ECSClientRemoteStateParserSystems(IMatchStateClient& client, Contexts& contexts,
                                      Utils::IReceivePositionWaitTimerUtil& receivePositionWaitTimer);
};

}  // namespace Gameplay
