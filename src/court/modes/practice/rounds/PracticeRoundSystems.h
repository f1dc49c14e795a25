#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "gameplay/simulation/bullseye/ECSBullseyeInboundsUpdateSystem.h"

namespace Gameplay {

// Determines where players may walk and aim. Practice can use the system of Bullseye matches, because in both, the
// player is always on the near half of the court, and nobody serves.
using ECSPracticeInboundsUpdateSystem = ECSBullseyeInboundsUpdateSystem;

// Starts a practice session with a time limit: requests the first ball, and starts the clock when the machine shoots
// it.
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

// When the next ball is due, makes players stop waiting for the previous ball, which they couldn't reach.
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

// Resets the counts of a finished round and destroys its targets, once the round has been reported to the analytics.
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
