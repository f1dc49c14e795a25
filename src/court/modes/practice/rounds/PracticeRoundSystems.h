#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/bullseye/ECSBullseyeInboundsUpdateSystem.h"

namespace Gameplay {

// The player is always on the near half, as in the target game.
using ECSPracticeInboundsUpdateSystem = ECSBullseyeInboundsUpdateSystem;

// Begins a practice of a fixed length: asks for its first ball, with which the clock starts.
class ECSPracticeBeginSystem final : public Ecs::IExecuteSystem {
public:
    ECSPracticeBeginSystem(GameContext& game, TimeoutContext& timeout);
    void Execute() override;

private:
    GameContext& game;
    TimeoutContext& timeout;
    const Ecs::Group<GameEntity>& created;
    const Ecs::Group<GameEntity>& beginning;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<TimeoutEntity>& dueRequests;
};

// Who could not reach the old ball waits for it no longer when the next one comes.
class ECSPracticeMissedBallSystem final : public Ecs::IExecuteSystem {
public:
    ECSPracticeMissedBallSystem(GameContext& game, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<TimeoutEntity>& dueRequests;
    const Ecs::Group<GameEntity>& receivers;
};

class ECSPracticeExitSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeExitSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& exits;
    const Ecs::Group<GameEntity>& practices;
};

// Once a round has been reported its numbers begin again, and its targets go.
class ECSPracticeRoundChangeCleanUpSystem final : public Ecs::IExecuteSystem {
public:
    ECSPracticeRoundChangeCleanUpSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& changes;
    const Ecs::Group<GameStateEntity>& stats;
    const Ecs::Group<GameEntity>& oldTargets;
};

}  // namespace Gameplay
