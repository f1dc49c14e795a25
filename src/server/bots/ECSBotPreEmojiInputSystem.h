#pragma once

#include "ecs/framework/Systems.h"
#include "server/bots/BotWorld.h"

namespace Gameplay {

// Lets bots send emojis at the start of a match and after winning a point. They do so at random, with a delay of some
// seconds.
class ECSBotPreEmojiInputSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBotPreEmojiInputSystem(const BotWorld& world);
    void Execute() override;

private:
    void Decide(GameEntity& chat);
    void DecideOnPoint(GameEntity& chat, GameStateEntity& point);
    // Chooses a random emoji with the given chance, and otherwise none.
    void Choose(GameEntity& chat, double chance, const std::vector<std::string>& emojis);

    BotWorld world;
    const Ecs::Group<GameEntity>& idle;
    const Ecs::Group<GameEntity>& due;
    const Ecs::Group<GameStateEntity>& startingGames;
    const Ecs::Group<GameStateEntity>& points;
    const Ecs::Group<GameStateEntity>& rallies;
    int32_t lastScore = 0;  // the bot's score at the last decision
};

}  // namespace Gameplay
