#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Systems with which the match server collects statistics about each player, for the report at the end of the match.
// The statistics count only rallies that end with a winning stroke: a valid stroke that the opponent doesn't return.

namespace Gameplay {

// The winning strokes whose flight ended in this step, and the points that were called.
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

// Adds the recorded string skills to the statistics of the player who won the rally.
class ECSStringSkillOccurenceSystem final : public Ecs::IExecuteSystem {
public:
    ECSStringSkillOccurenceSystem(GameStateContext& gameState, TimeoutContext& timeout);
    void Execute() override;

private:
    GameStateContext& gameState;
    WinnerGroups won;
};

// Clears the recorded string skills of all players after a rally that ended with a winning stroke. After any other
// rally, they are kept and count for the next rally.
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
