#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Systems with which the match server collects statistics about each player, for the report at the end of the match.
// The statistics count only rallies that end with a winning stroke: a valid stroke that the opponent doesn't return.

namespace Gameplay {

// The flights of winning strokes that ended in this step, and the game states in which a point has been called.
struct WinnerGroups {
    WinnerGroups(GameStateContext& gameState, TimeoutContext& timeout);

    const Ecs::Group<TimeoutEntity>& flights;
    const Ecs::Group<GameStateEntity>& points;
};

// Counts each player's winning strokes, separately for each kind of stroke.
class ECSWinnerCounterSystem final : public Ecs::IExecuteSystem {
public:
    ECSWinnerCounterSystem(GameStateContext& gameState, TimeoutContext& timeout);
    void Execute() override;

private:
    GameStateContext& gameState;
    WinnerGroups won;
};

// When a player strikes, records which skills of their racket string helped them.
class ECSStringSkillOccurrenceKeepSystem final : public Ecs::IExecuteSystem {
public:
    ECSStringSkillOccurrenceKeepSystem(GameContext& game, GameStateContext& gameState, TimeoutContext& timeout);
    void Execute() override;

private:
    GameContext& game;
    GameStateContext& gameState;
    const Ecs::Group<TimeoutEntity>& strokes;
};

// Counts how often each skill of a player's racket string has helped them to win a rally.
// ECSStringSkillOccurrenceKeepSystem records the skills at each stroke. When the player wins the rally, this system
// adds them to the player's statistics.
class ECSStringSkillOccurenceSystem final : public Ecs::IExecuteSystem {
public:
    ECSStringSkillOccurenceSystem(GameStateContext& gameState, TimeoutContext& timeout);
    void Execute() override;

private:
    GameStateContext& gameState;
    WinnerGroups won;
};

// After a rally that ended with a winning stroke, clears the recorded skills of all players. After any other rally,
// they are kept and count for the next rally.
class ECSStringSkillOcurrenceResetSystem final : public Ecs::IExecuteSystem {
public:
    ECSStringSkillOcurrenceResetSystem(GameStateContext& gameState, TimeoutContext& timeout);
    void Execute() override;

private:
    WinnerGroups won;
    const Ecs::Group<GameStateEntity>& longCatches;
    const Ecs::Group<GameStateEntity>& quickCatches;
    const Ecs::Group<GameStateEntity>& powerBuffs;
};

class ECSIndividualMatchStatsSystems final : public Feature {
public:
    explicit ECSIndividualMatchStatsSystems(Contexts& contexts);
};

}  // namespace Gameplay
