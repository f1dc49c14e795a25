#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/sync/InputKinds.h"

// A client remembers what it has predicted for each tick, until the match server has sent its state of that tick. This
// history contains snapshots of the local player and of balls that this player struck, which the client compares with
// the match server's states. It also contains the player's inputs, which are needed to resimulate ticks after a
// correction.

namespace Gameplay {

// Takes a snapshot whenever the ball has a new flight.
class ECSBallHistoryWriterSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallHistoryWriterSystem(GameContext& game, HistoryContext& history);
    void Execute() override;

private:
    HistoryContext& history;
    const Ecs::Group<GameEntity>& balls;
};

// Takes a snapshot for each tick with an input, because the match server sends its state for these ticks. Reports of a
// missed ball don't count as inputs here.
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

// Deletes the history up to the tick of each state that was applied in this step. If an entity is about to be
// resimulated, deletes all its snapshots, because the resimulation takes new ones.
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
