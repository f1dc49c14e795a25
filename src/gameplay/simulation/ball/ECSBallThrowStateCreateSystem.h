#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Puts the ball into the hands of a player who tosses it, and lets it rise to where he will strike it.
class ECSBallThrowStateCreateSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallThrowStateCreateSystem(InputContext& input, GameContext& game, const GameConfig& config);
    void Execute() override;

private:
    void Toss(GameEntity& ball, const GameEntity& server, int32_t tick) const;

    GameContext& game;
    const GameConfig& config;
    const Ecs::Group<InputEntity>& throws;
    const Ecs::Group<GameEntity>& balls;
};

}  // namespace Gameplay
