#pragma once

#include "ecs/framework/Systems.h"
#include "model/bots/BotConfig.h"
#include "server/bots/BotTargets.h"
#include "server/bots/BotWorld.h"

namespace Gameplay {

// Makes the bot strike the ball at the tick when the ball reaches it. The bot chooses a target and a speed. The stroke
// then gets the same kind of random error as those of human players.
class ECSBotPreStrokeInputSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBotPreStrokeInputSystem(const BotWorld& world);
    void Execute() override;

private:
    using Decision = Metagame::BotStrokeDecisionType;

    bool IsAnyBallAtContact() const;
    // Decides whether the bot strikes a ball that would land out. The closer the ball would land to the line, the more
    // likely the bot is to strike it.
    bool CheckDumbStroke(const Metagame::BotStrokeConfig& config, const GameEntity& bot, const GameEntity& ball);
    void Strike(GameEntity& bot, Metagame::BotStrokeConfig& config, const GameEntity& ball,
                const GameStateEntity& state, int32_t ticksLeft);
    Decision Decide(Metagame::BotStrokeConfig& config, bool serving);
    Vector3 Aim(Decision decision, BotTargets& targets, const Metagame::BotStrokeConfig& config) const;
    Vector3 OpponentPosition() const;
    // Returns the stroke's flight time. The faster the swipe, the shorter the flight. The shortest possible flight just
    // clears the net.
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
