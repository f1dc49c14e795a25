#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// A struck ball begins its flight anew, also where it is drawn.
class ECSBallWarpResetSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallWarpResetSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& strokes;
};

}  // namespace Gameplay
