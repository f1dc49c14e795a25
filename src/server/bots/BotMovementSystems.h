#pragma once

#include "ecs/framework/Systems.h"
#include "server/bots/BotWorld.h"

namespace Gameplay {

// Decides where a bot goes while it waits for a serve. Decides once per serve, and keeps the decision until the point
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

// Moves the bot as ECSBotServeReceiveDecisionSystem has decided, a little more than a second after that decision.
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

// Decides where a bot runs during a rally. Decides once each time the bot starts to run, and keeps the decision until
// the bot stops.
class ECSBotWalkDecisionSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBotWalkDecisionSystem(const BotWorld& world);
    void Execute() override;

private:
    // Decides at random whether the bot runs to the net. Bots do this only after they have played a stroke that is hard
    // to return.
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
