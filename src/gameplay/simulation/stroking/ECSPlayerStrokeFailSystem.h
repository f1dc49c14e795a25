#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

class GameplayParamsAsset;

// Tells when a player has let his chance to strike the ball go by.
class ECSPlayerStrokeFailSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerStrokeFailSystem(const GameplayParamsAsset& parameters, GameContext& game);
    void Execute() override;

private:
    const GameplayParamsAsset& parameters;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
