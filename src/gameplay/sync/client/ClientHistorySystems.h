#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/sync/InputKinds.h"

// Clients keep a history of what they predicted for each tick until the server has sent its state of that tick.
// Snapshots of the client's own player, and of a ball that this player struck, are compared with the server's states.
// The player's inputs are simulated again after a correction.

namespace Gameplay {

// Takes one snapshot for each new flight of the ball.
class ECSBallHistoryWriterSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallHistoryWriterSystem(GameContext& game, HistoryContext& history);
    void Execute() override;

private:
    HistoryContext& history;
    const Ecs::Group<GameEntity>& balls;
};

// Takes a snapshot for each tick with an input, because the server answers exactly these ticks.
class ECSPlayerHistoryWriterSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerHistoryWriterSystem(GameContext& game, HistoryContext& history, InputContext& input);
    void Execute() override;

private:
    bool KeepHistory(const GameEntity& player) const;

    HistoryContext& history;
    InputContext& input;
    const Ecs::Group<GameEntity>& players;
};

class ECSClientInputHistoryWriterSystem final : public Ecs::IExecuteSystem {
public:
    ECSClientInputHistoryWriterSystem(HistoryContext& history, InputContext& input);
    void Execute() override;

private:
    HistoryContext& history;
    InputGroups inputs;
};

class ECSClientHistoryWriterSystems final : public Feature {
public:
    explicit ECSClientHistoryWriterSystems(Contexts& contexts);
};

// Deletes the history up to the ticks of the states that were applied in this step. If an entity is about to be
// simulated again, all its snapshots are deleted, because the simulation takes new ones.
class ECSClientHistoryCleanupSystem final : public Ecs::IExecuteSystem {
public:
    ECSClientHistoryCleanupSystem(GameContext& game, HistoryContext& history, RemoteStateContext& remoteState);
    void Execute() override;

private:
    void ForgetInputs(int32_t playerId, int32_t lastTick, bool ofEverybody);

    GameContext& game;
    HistoryContext& history;
    const Ecs::Group<RemoteStateEntity>& playerStates;
    const Ecs::Group<RemoteStateEntity>& ballStates;
    const Ecs::Group<HistoryEntity>& recordedInputs;
};

}  // namespace Gameplay
