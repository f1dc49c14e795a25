#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/sync/InputKinds.h"

// What the client predicted, tick by tick, until the server has spoken of that tick: snapshots of the own player
// and of the ball that he struck, to be compared with the server's states, and his inputs, to be simulated again
// after a correction.

namespace Gameplay {

// One snapshot for each new flight.
class ECSBallHistoryWriterSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallHistoryWriterSystem(GameContext& game, HistoryContext& history);
    void Execute() override;

private:
    HistoryContext& history;
    const Ecs::Group<GameEntity>& balls;
};

// One snapshot for each tick with an input, which are the ticks that the server answers.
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

// Forgets what the states applied in this step have settled. An entity that is about to be simulated again writes
// its snapshots anew.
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
