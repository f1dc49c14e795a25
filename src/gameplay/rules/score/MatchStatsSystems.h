#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// What a server's world counts for each player, for the report at the end of the match. A rally counts for
// the striker whose good ball ended it unplayed.

namespace Gameplay {

// The flights that ended in this step as winners, and the points that were called.
struct WonRallies {
    WonRallies(GameStateContext& gameState, TimeoutContext& timeout);

    const Ecs::Group<TimeoutEntity>& flights;
    const Ecs::Group<GameStateEntity>& points;
};

// Winners by the kind of the stroke.
class ECSWinnerCounterSystem final : public Ecs::IExecuteSystem {
public:
    ECSWinnerCounterSystem(GameStateContext& gameState, TimeoutContext& timeout);
    void Execute() override;

private:
    GameStateContext& gameState;
    WonRallies won;
};

// Marks on each executed stroke which string skills the striker had in use.
class ECSStringSkillOccurrenceKeepSystem final : public Ecs::IExecuteSystem {
public:
    ECSStringSkillOccurrenceKeepSystem(GameContext& game, GameStateContext& gameState, TimeoutContext& timeout);
    void Execute() override;

private:
    GameContext& game;
    GameStateContext& gameState;
    const Ecs::Group<TimeoutEntity>& strokes;
};

// Counts the marks of the player who won the rally.
class ECSStringSkillOccurenceSystem final : public Ecs::IExecuteSystem {
public:
    ECSStringSkillOccurenceSystem(GameStateContext& gameState, TimeoutContext& timeout);
    void Execute() override;

private:
    GameStateContext& gameState;
    WonRallies won;
};

// Clears everybody's marks after such a rally; those of a rally that ended otherwise count in the next one.
class ECSStringSkillOcurrenceResetSystem final : public Ecs::IExecuteSystem {
public:
    ECSStringSkillOcurrenceResetSystem(GameStateContext& gameState, TimeoutContext& timeout);
    void Execute() override;

private:
    WonRallies won;
    const Ecs::Group<GameStateEntity>& longCatches;
    const Ecs::Group<GameStateEntity>& quickCatches;
    const Ecs::Group<GameStateEntity>& powerBuffs;
};

class ECSIndividualMatchStatsSystems final : public Feature {
public:
    explicit ECSIndividualMatchStatsSystems(Contexts& contexts);
};

}  // namespace Gameplay
