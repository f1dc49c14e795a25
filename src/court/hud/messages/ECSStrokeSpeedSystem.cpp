#include "court/hud/messages/ECSStrokeSpeedSystem.h"

#include "court/hud/messages/StrokeSpeedView.h"
#include "court/presentation/arena/DisplayedSpeed.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/aim/PolarErrors.h"
#include "gameplay/simulation/strokes/StrokeStrength.h"
#include "stage/rendering/Camera.h"

namespace Gameplay {

namespace {

// Praises power only if the ball lands in. The balls that stray farthest are often also the fastest ones, so otherwise
// players would be praised for many of their errors.
StrokeVerdict Judge(const GameEntity& striker, const GameEntity& ball, const GameplayParamsAsset& parameters) {
    if (striker.isECSPolarErrorMultiplierWithSwipeSpeed() &&
        IsRushed(parameters, striker.eCSStroking().SwipeNormalizedSpeed)) {
        return StrokeVerdict::Rushed;
    }
    return ball.isECSValidTrajectory() ? StrokeVerdict::Good : StrokeVerdict::Missed;
}

}  // namespace

ECSStrokeSpeedSystem::ECSStrokeSpeedSystem(const GameplayParamsAsset& parameters, GameContext& game,
                                           StrokeSpeedView& view)
    : parameters(parameters),
      game(game),
      strokes(Needs(game.GetGroup(GameMatcher::ECSStrokeCollision))),
      cameras(game.GetGroup(GameMatcher::ECSGameplayCamera)),
      view(&view) {}

void ECSStrokeSpeedSystem::Execute() {
    for (const GameEntity* stroke : strokes) {
        const ECSStrokeCollisionComponent& collision = stroke->eCSStrokeCollision();
        for (const GameEntity* ball : game.GetEntitiesWithECSBall(collision.BallId)) {
            for (const GameEntity* striker : game.GetEntitiesWithECSStroking(collision.PlayerId)) {
                if (striker->isECSCameraAnchor()) Show(*striker, *ball);
            }
        }
    }
}

void ECSStrokeSpeedSystem::Show(const GameEntity& striker, const GameEntity& ball) const {
    // Multiply by the ball's power, because it includes the bonus for a critical stroke.
    const float speed = striker.eCSStroking().InitialVelocity.Magnitude() * ball.eCSFlightState().Constants.Power;
    const auto told = DisplayedSpeed(speed);
    if (!told) return;
    const float power = StrokePower(speed, *striker.eCSGameplayAttributes().CharacterAttributes, parameters);
    view->Show(*told, power, IsOnRight(striker), Judge(striker, ball, parameters));
}

bool ECSStrokeSpeedSystem::IsOnRight(const GameEntity& striker) const {
    constexpr float Middle = 0.47f;  // as a fraction of the screen's width
    for (const GameEntity* entity : cameras) {
        const Platform::Camera& camera = entity->eCSGameplayCamera().Camera();
        const float x = camera.WorldToScreenPoint(striker.eCSPosition().Position).x;
        if (x > Middle * camera.PixelRect().width) return true;
    }
    return false;
}

}  // namespace Gameplay
