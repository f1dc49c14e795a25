/*
 * Declares the systems that turn the start and the end of a game into calls to IMatchServer. The
 * two systems for the end exclude each other through ECSReplay and share ECSMatchEndPacketSent as
 * the mark of a finished report.
 */
#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "net/session/IMatchServer.h"

// These systems run in the match server's world. They notify the match's session when the match starts and when it
// ends.

namespace Gameplay {

class ECSStartGameSerializerSystem final : public Ecs::IExecuteSystem {
public:
    ECSStartGameSerializerSystem(Server::IMatchServer& server, GameStateContext& gameState);
    void Execute() override;

private:
    Server::IMatchServer& server;
    // The group is held by reference, like the server, so both must outlive the system.
    const Ecs::Group<GameStateEntity>& startedGames;
};

class ECSMatchEndServerSystem final : public Ecs::IExecuteSystem {
public:
    ECSMatchEndServerSystem(Server::IMatchServer& server, GameContext& game, GameStateContext& gameState,
                            HistoryContext& history, TimeoutContext& timeout);
    void Execute() override;

    // Static, so that statistics can also be read without a system, at any time during the match.
    static Server::IndividualMatchStats GetMatchStats(int32_t playerId, GameStateContext& gameState);

private:
    // Changes no component itself; Execute marks the game state as reported afterwards.
    void Report(const GameStateEntity& ended) const;

    Server::IMatchServer& server;
    GameStateContext& gameState;
    HistoryContext& history;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& endedGames;
    const Ecs::Group<TimeoutEntity>& health;
};

class ECSReplayMatchEndServerSystem final : public Ecs::IExecuteSystem {
public:
    ECSReplayMatchEndServerSystem(Server::IMatchServer& server, GameStateContext& gameState);
    void Execute() override;

private:
    Server::IMatchServer& server;
    const Ecs::Group<GameStateEntity>& endedGames;
};

}  // namespace Gameplay
