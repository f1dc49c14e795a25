#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "flight/TrajectoryMath.h"

namespace Metagame {
class GameplayAttributes;
}

namespace Gameplay {

class GameplayParamsAsset;
enum class StrokeType : int32_t;

// Sends a struck ball on its new flight and rules where it lands.
class ECSBallStrokeSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallStrokeSystem(GameContext& game, GameStateContext& gameState, const GameplayParamsAsset& parameters);
    void Execute() override;

    // A powerful stroke makes the ball's time run faster.
    static TrajectoryMath::WorldConstants GetConstants(StrokeType strokeType,
                                                       const Metagame::GameplayAttributes& attributes,
                                                       Vector3 terminalVelocity, const GameEntity& player);

private:
    void Launch(GameEntity& ball, const GameEntity& striker, const GameStateEntity& court) const;
    void Rule(GameEntity& ball, const GameEntity& striker) const;

    GameContext& game;
    GameStateContext& gameState;
    const GameplayParamsAsset& parameters;
    const Ecs::Group<GameEntity>& collisions;
    const Ecs::Group<GameStateEntity>& courts;
};

}  // namespace Gameplay
