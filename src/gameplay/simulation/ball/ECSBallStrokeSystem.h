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

// Starts a new flight when a player has struck the ball, and decides whether the ball will land inside the court.
class ECSBallStrokeSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallStrokeSystem(GameContext& game, GameStateContext& gameState, const GameplayParamsAsset& parameters);
    void Execute() override;

    // Returns the physical constants of the new flight. The more powerful the stroke, the faster the ball moves along
    // its path.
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
