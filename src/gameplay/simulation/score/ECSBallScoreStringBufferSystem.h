#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Improves the score of a receiver whose string counters the opponent's stroke: the aim error that belongs to
// `ScoreOriginal` becomes smaller.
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
