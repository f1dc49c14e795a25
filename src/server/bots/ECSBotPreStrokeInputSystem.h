#pragma once

#include "ecs/framework/Systems.h"
#include "model/bots/BotConfig.h"
#include "server/bots/BotTargets.h"
#include "server/bots/BotWorld.h"

namespace Gameplay {

// Strikes the ball at the tick at which it reaches the bot. The bot chooses where and how fast; how far it misses is
// drawn as for people.
class ECSBotPreStrokeInputSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBotPreStrokeInputSystem(const BotWorld& world);
    void Execute() override;

private:
    using Decision = Metagame::BotStrokeDecisionType;

    bool IsAnyBallAtContact() const;
    // Whether the bot goes for a ball that will land out: the nearer to the line, the likelier.
    bool CheckDumbStroke(const Metagame::BotStrokeConfig& config, const GameEntity& bot, const GameEntity& ball);
    void Strike(GameEntity& bot, Metagame::BotStrokeConfig& config, const GameEntity& ball,
                const GameStateEntity& state, int32_t ticksLeft);
    Decision Decide(Metagame::BotStrokeConfig& config, bool serving);
    Vector3 Aim(Decision decision, BotTargets& targets, const Metagame::BotStrokeConfig& config) const;
    Vector3 OpponentPosition() const;
    // The faster the swipe, the shorter the flight; the shortest just clears the net.
    float GetInitialTimeToLand(float normalizedSwipeSpeed, Vector3 target, const GameEntity& ball,
                               const GameStateEntity& state) const;

    BotWorld world;
    const Ecs::Group<GameEntity>& bots;
    const Ecs::Group<GameEntity>& opponents;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<TimeoutEntity>& flights;
    const Ecs::Group<GameStateEntity>& states;
};

}  // namespace Gameplay
