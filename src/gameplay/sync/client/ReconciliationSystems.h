#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/receive/IReceivePositionWaitTimerUtil.h"
#include "gameplay/sync/client/Inbox.h"
#include "net/client/IMatchStateClient.h"

// The server pushes the state of a ball or a player at the tick of each input that it applied. The client compares
// it with what it had predicted for that tick; only where the two differ does it take over the server's state and
// simulate from there to its present again.

namespace Gameplay {

// Keeps what arrives until a step takes it up.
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

// Marks the received balls that the local player struck last.
class ECSLocalRemoteBallSystem final : public Ecs::IExecuteSystem {
public:
    ECSLocalRemoteBallSystem(GameContext& game, RemoteStateContext& remoteState);
    void Execute() override;

private:
    const Ecs::Group<RemoteStateEntity>& balls;
    const Ecs::Group<GameEntity>& localPlayers;
};

// The same for the ball of the world.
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
