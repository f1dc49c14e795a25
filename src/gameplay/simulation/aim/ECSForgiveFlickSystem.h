#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// In the first lessons a flick that is a little too long, or a little aslant, still aims into the court.
class ECSForgiveFlickSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSForgiveFlickSystem(Contexts& contexts);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& lessons;
};

}  // namespace Gameplay
