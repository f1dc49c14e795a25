#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Improves the receiver's accuracy score if their racket string counters the opponent's kind of stroke. Reduces the aim
// error that belongs to `ScoreOriginal`, and converts it back to a score.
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
