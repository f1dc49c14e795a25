#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Starts the toss of a serve: puts the ball into the player's hands and lets it rise to the point where the player will
// strike it.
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
