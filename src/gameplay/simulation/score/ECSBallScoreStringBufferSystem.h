#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Raises the receiver's accuracy score if their racket string reduces the aim error against the opponent's kind of
// stroke. The new score is the one that would normally lead to the reduced error.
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
