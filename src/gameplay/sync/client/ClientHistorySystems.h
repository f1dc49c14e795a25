#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/sync/InputKinds.h"

// A client remembers what it has predicted for each tick, until it receives the match server's state for that tick.
// This history contains snapshots of the local player and of balls that this player struck. The client compares them
// with the match server's states. The history also contains the player's inputs, which are needed to resimulate ticks
// after a correction.

namespace Gameplay {

// Takes a snapshot of the ball whenever its flight differs from the last snapshot.
class ECSBallHistoryWriterSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallHistoryWriterSystem(GameContext& game, HistoryContext& history);
    void Execute() override;

private:
    HistoryContext& history;
    const Ecs::Group<GameEntity>& balls;
};

// Takes a snapshot of the local player in each tick with an input, because these are the ticks for which the match
// server sends its own state. Reports of a missed ball don't count as inputs here.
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

// If a state from the match server was applied to a player or ball in this step, deletes the snapshots of this player
// or ball up to the state's tick. If the player or ball is about to be resimulated, also deletes all later snapshots,
// because the resimulation takes new ones.
//
// After a player's state, also deletes the player's recorded inputs up to the state's tick. If the state has the flag
// ECSWipeout, deletes all recorded inputs instead.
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
