#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// In a player's first lessons, corrects swipes that are slightly too long or too wide, so that they still aim into the
// court.
class ECSForgiveFlickSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSForgiveFlickSystem(Contexts& contexts);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& lessons;
};

}  // namespace Gameplay
