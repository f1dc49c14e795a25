#include "court/sound/requests/BallSoundRequestSystems.h"

#include <cmath>

#include "court/presentation/ball/BallVisualController.h"
#include "court/presentation/surroundings/BallMachineController.h"
#include "court/sound/requests/CourtSurface.h"
#include "court/sound/requests/SoundRequestSystems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/practice.h"

namespace Gameplay {

using Audio::AudioEventType;

ECSBallSoundRequestSystem::ECSBallSoundRequestSystem(GameContext& game, GameStateContext& gameState)
    : game(game),
      visibleBalls(game.GetGroup(GameMatcher::ECSBallVisual)),
      flyingBalls(
          Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSFlightState, GameMatcher::ECSWarpedParametricTime,
                                                 GameMatcher::ECSBallVisual)
                                  .NoneOf(GameMatcher::ECSPhysics)))),
      terrains(gameState.GetGroup(GameStateMatcher::ECSCourtTerrain)) {
    for (const GameEntity* ball : visibleBalls) {
        hits.push_back(ball->eCSBallVisual().Visual->BallHitEvent.Add(
            [this](Platform::SceneObject& object, float strength, const std::string& tag) {
                OnBallHit(object, strength, tag);
            }));
    }
}

void ECSBallSoundRequestSystem::OnBallHit(Platform::SceneObject& ball, float strength, std::string_view tag) {
    using namespace CollisionSurfaceTypeExtensionUtil;
    const CollisionSurfaceType surface = tag == Ground ? SurfaceOf(terrains) : GetSurfaceType(tag);
    RequestSound(game, AudioEventType::BallHit, &ball).AddECSFloatIntParameter(strength, static_cast<int32_t>(surface));
}

void ECSBallSoundRequestSystem::Execute() {
    for (const GameEntity* ball : flyingBalls) {
        const ECSFlightStateComponent& flight = ball->eCSFlightState();
        const auto& trajectory = flight.Trajectory();
        const float sinceNet = ball->eCSWarpedParametricTime().ParametricTime - trajectory.CrossNetTime();
        const float step = flight.Constants.Power * game.eCSTimeScale().scaledFixedDeltaTime();
        if (sinceNet <= 0.0f || sinceNet >= step) continue;
        const Platform::Vector3 velocity = trajectory.VelocityAtTime(trajectory.CrossNetTime());
        const auto request = [&](float strength, CollisionSurfaceType surface) {
            RequestSound(game, AudioEventType::BallHit, &ball->eCSBallVisual().Visual->Object())
                .AddECSFloatIntParameter(std::abs(strength), static_cast<int32_t>(surface));
        };
        if (trajectory.IsLet()) {
            request(Dot(velocity, trajectory.GetCollision()->normal), CollisionSurfaceType::NetStripe);
        } else if (!trajectory.CrossNet()) {
            request(velocity.z, CollisionSurfaceType::Net);
        }
    }
}

ECSBallMachineSoundRequestSystem::ECSBallMachineSoundRequestSystem(GameContext& game)
    : game(game),
      launches(Needs(game.GetGroup(GameMatcher::ECSBallMachineLaunch))),
      machines(game.GetGroup(GameMatcher::ECSBallMachineVisual)) {}

void ECSBallMachineSoundRequestSystem::Execute() {
    for (size_t i = 0; i < launches.Count(); ++i) {
        for (const GameEntity* machine : machines) {
            RequestSound(game, AudioEventType::BallMachineLaunch, &machine->eCSBallMachineVisual().Visual->Object());
        }
    }
}

}  // namespace Gameplay
