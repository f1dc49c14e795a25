#pragma once

#include "ecs/framework/Systems.h"
#include "gameplay/simulation/bullseye/BullseyeRound.h"
#include "server/bullseye/BullseyeMatchServer.h"

// The systems that control a Bullseye match on the match server. The systems that clients need as well are in
// gameplay/simulation/bullseye.

namespace Gameplay {

// Converts the player's messages to entities, which are processed in the next step. If the player stays away for too
// long, ends the match and reports the current score.
class ECSBullseyeServerStateSystem final : public Ecs::ISystem {
public:
    // Sets the callbacks of the session. The session must not call them after this system is destroyed.
    ECSBullseyeServerStateSystem(Contexts& contexts, Server::BullseyeMatchServer& session);

private:
    void Receive(const InputMessage& inputs) const;
    void GiveUp() const;

    GameContext& game;
    Server::BullseyeMatchServer& session;
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& readyMessages;
    const Ecs::Group<GameEntity>& inputMessages;
};

// Sends the player the current round, the score, and the number of balls left.
class ECSBullseyeServerRoundPrepareSystem final : public Ecs::IExecuteSystem {
public:
    ECSBullseyeServerRoundPrepareSystem(Contexts& contexts, Server::BullseyeMatchServer& session);
    void Execute() override;

private:
    GameContext& game;
    Server::BullseyeMatchServer& session;
    const Ecs::Group<GameStateEntity>& matches;
};

class ECSBullseyeServerRoundStartingSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBullseyeServerRoundStartingSystem(Contexts& contexts);
    void Execute() override;

private:
    const BullseyeRound round;
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& inputMessages;
};

class ECSBullseyeServerRoundRunningSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBullseyeServerRoundRunningSystem(Contexts& contexts);
    void Execute() override;

private:
    const BullseyeRound round;
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& results;
};

// Restarts the current round when the player reports that they are ready, at the start or after coming back. Balls
// whose result is already known aren't played again.
class ECSBullseyeServerReadyMessageSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBullseyeServerReadyMessageSystem(Contexts& contexts);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>& readyMessages;
    const Ecs::Group<GameEntity>& results;
};

}  // namespace Gameplay
