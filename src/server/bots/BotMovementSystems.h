#pragma once

#include "ecs/framework/Systems.h"
#include "server/bots/BotWorld.h"

namespace Gameplay {

// Where the bot places itself while it waits for a serve. One decision a serve: it stays on its entity until the point
// ends.
class ECSBotServeReceiveDecisionSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBotServeReceiveDecisionSystem(const BotWorld& world);
    void Execute() override;

private:
    BotWorld world;
    const Ecs::Group<GameEntity>& undecided;
    const Ecs::Group<GameEntity>& waitingBots;
};

// Some time later it goes there.
class ECSBotPreMoveOnServeReceiveSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBotPreMoveOnServeReceiveSystem(const BotWorld& world);
    void Execute() override;

private:
    void Act(GameEntity& decided);

    BotWorld world;
    const Ecs::Group<GameEntity>& due;
    const Ecs::Group<GameStateEntity>& endedPoints;
    const Ecs::Group<GameStateEntity>& rallies;
    const Ecs::Group<GameStateEntity>& rules;
    std::vector<GameEntity*> acted;
};

// Where the bot goes while it jogs during a rally. One decision a run: it stays until the bot rests.
class ECSBotWalkDecisionSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBotWalkDecisionSystem(const BotWorld& world);
    void Execute() override;

private:
    // To the net, behind a stroke that leaves the opponent little.
    bool WantsToAdvance(const GameEntity& undecidedBot, float chance) const;

    BotWorld world;
    const Ecs::Group<GameEntity>& undecided;
    const Ecs::Group<GameEntity>& joggingBots;
    const Ecs::Group<GameEntity>& receivingPeople;
    const Ecs::Group<GameEntity>& balls;
};

class ECSBotPreMoveOnWalkSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBotPreMoveOnWalkSystem(const BotWorld& world);
    void Execute() override;

private:
    void Act(GameEntity& decided, GameEntity& bot, GameEntity& ball);

    BotWorld world;
    const Ecs::Group<GameEntity>& due;
    const Ecs::Group<GameEntity>& restingBots;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameStateEntity>& rallies;
    const Ecs::Group<GameStateEntity>& rules;
    std::vector<GameEntity*> acted;
};

}  // namespace Gameplay
