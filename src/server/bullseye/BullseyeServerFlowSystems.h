#pragma once

#include "ecs/framework/Systems.h"
#include "gameplay/simulation/bullseye/BullseyeRound.h"
#include "server/bullseye/BullseyeMatchServer.h"

// How a server leads a Bullseye match, beside what it does like the client.

namespace Gameplay {

// Turns what the session hears from the player into entities, which wait for the next step, and reports the score of a
// player who stays away.
class ECSBullseyeServerStateSystem final : public Ecs::ISystem {
public:
    // The session must outlive the system, or at least call it no more.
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

// Tells the player where the match stands.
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

// Whoever says that he is ready, at first or after he was away, gets the current round from the start, without the
// balls that are decided.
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
