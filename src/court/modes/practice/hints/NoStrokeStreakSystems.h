#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Systems that count how many balls in a row the player didn't strike, and how many strokes in a row missed the
// targets.

namespace Gameplay {

// Makes the player's character stop waiting for a ball that has already passed.
class ECSPracticeNoStrokeSystem final : public Ecs::IExecuteSystem {
public:
    ECSPracticeNoStrokeSystem(GameContext& game, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<TimeoutEntity>& failures;
    const Ecs::Group<GameEntity>& receivers;
};

class ECSPracticeNoStrokeCountSystem final : public Ecs::IExecuteSystem {
public:
    ECSPracticeNoStrokeCountSystem(GameContext& game, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<TimeoutEntity>& failures;
    const Ecs::Group<GameEntity>& streaks;
};

class ECSPracticeNoStrokeResetSystem final : public Ecs::IExecuteSystem {
public:
    ECSPracticeNoStrokeResetSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    const Ecs::Group<InputEntity>& strokes;
    const Ecs::Group<GameEntity>& streaks;
};

class ECSPracticeTargetMissCountSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeTargetMissCountSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& misses;
    const Ecs::Group<GameEntity>& streaks;
};

class ECSPracticeTargetMissResetSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeTargetMissResetSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& hits;
    const Ecs::Group<GameEntity>& streaks;
};

}  // namespace Gameplay
