#pragma once

#include "ecs/framework/Systems.h"
#include "server/bots/BotWorld.h"

namespace Gameplay {

// Lets bots send emojis at random, when a match starts and after they have won a point. Each emoji follows some seconds
// after the event.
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
    int32_t lastScore = 0;  // the bot's points when it last decided about an emoji
};

}  // namespace Gameplay
