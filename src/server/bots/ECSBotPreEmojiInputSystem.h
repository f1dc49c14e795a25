#pragma once

#include "ecs/framework/Systems.h"
#include "server/bots/BotWorld.h"

namespace Gameplay {

// Lets bots chat: now and then when the match begins and when they have won a point, some seconds later.
class ECSBotPreEmojiInputSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBotPreEmojiInputSystem(const BotWorld& world);
    void Execute() override;

private:
    void Decide(GameEntity& chat);
    void DecideOnPoint(GameEntity& chat, GameStateEntity& point);
    // By chance one of the emojis after a while, else none.
    void Choose(GameEntity& chat, double chance, const std::vector<std::string>& emojis);

    BotWorld world;
    const Ecs::Group<GameEntity>& idle;
    const Ecs::Group<GameEntity>& due;
    const Ecs::Group<GameStateEntity>& startingGames;
    const Ecs::Group<GameStateEntity>& points;
    const Ecs::Group<GameStateEntity>& rallies;
    int32_t lastScore = 0;  // for which the last decision was taken
};

}  // namespace Gameplay
