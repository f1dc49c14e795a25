#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

class GameplayParamsAsset;

// Adds ECSMissedStroke to players who have missed their chance to strike the ball.
class ECSPlayerStrokeFailSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerStrokeFailSystem(const GameplayParamsAsset& parameters, GameContext& game);
    void Execute() override;

private:
    const GameplayParamsAsset& parameters;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
