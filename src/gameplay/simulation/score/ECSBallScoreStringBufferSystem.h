#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Improves the receiver's accuracy score if their racket string counters the opponent's kind of stroke. The string
// reduces the aim error, and the new score is calculated from the reduced error.
class ECSBallScoreStringBufferSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallScoreStringBufferSystem(GameContext& game, const GameConfig& config);
    void Execute() override;

private:
    const GameConfig& config;
    const Ecs::Group<GameEntity>& receivers;
    const Ecs::Group<GameEntity>& balls;
};

}  // namespace Gameplay
