#pragma once

#include "court/presentation/ball/BallVisualController.h"
#include "court/presentation/ball/physics/BallPhysicsController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/GameplayAssetsManager.h"
#include "tests/court/presentation/characters/CharacterFixture.h"
#include "tests/gameplay/Rules.h"
#include "tests/gameplay/simulation/FlightFixture.h"

namespace Gameplay {

// A match in which player 1 has struck the ball over the net, and player 2 stands on the other side.
class BallFixture : public CharacterFixture {
protected:
    BallFixture() {
        const auto folder = Platform::AssetsFolder() / "gameplay";
        config.BallVisualParameters =
            Platform::LoadDataAsset<BallVisualParamesAsset>(folder / "BallVisualParameters.json");
        config.Parameters = Platform::LoadDataAsset<GameplayParamsAsset>(folder / "GameplayParameters.json");
        ball.AddECSBall({.RadiusInFlight = 0.033f});
        ball.AddECSOwner(1);
        ball.AddECSClock(0);
        ball.AddECSWarpedParametricTime({});
        ball.AddECSBallVisual(&visual, {});
        ball.AddECSBallPhysics(&Create<BallPhysicsController>("BallPhysics"));
        ball.setECSInGame(true);
        ball.setECSValidTrajectory(true);
        Fly({0, 1, -10}, {0, 0, 8}, 1.0f);
        match.setECSGameState(true);
        match.AddECSRules(&rules);
    }
    void Fly(Platform::Vector3 from, Platform::Vector3 target, float seconds) {
        const ECSFlightStateComponent flight = Drive(from, target, seconds);
        ball.ReplaceECSFlightState(flight.InitialPosition, flight.InitialVelocity, flight.Restitution, flight.Constants,
                                   flight.RadiusInFlight, flight.NetHeight, flight.NetMeshBounds, flight.StrokeType,
                                   flight.BallParameters, flight.CollisionParameters);
        ball.eCSFlightState().GenerateTrajectory();
    }
    ECSWarpedParametricTimeComponent& Drawn() { return ball.eCSWarpedParametricTime(); }
    const NewTennisBallTrajectory& Flight() { return ball.eCSFlightState().Trajectory(); }

    const TennisCourtPropertiesAsset court = GameplayAssetsManager().CreateSinglesCourtProperties();
    ECSRules rules = OneServes(court);
    GameStateEntity& match = *gameState.CreateEntity();
    GameEntity &striker = AddPlayer(1, {0, 0, -10}), &receiver = AddPlayer(2, {0, 0, 10});
    BallVisualController& visual = Create<BallVisualController>("Ball");
    GameEntity& ball = *game.CreateEntity();
};

}  // namespace Gameplay
