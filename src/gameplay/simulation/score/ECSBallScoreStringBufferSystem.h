#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// A receiver's counter stroke shrinks the aim error that the original score gives, until the ball is struck.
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
