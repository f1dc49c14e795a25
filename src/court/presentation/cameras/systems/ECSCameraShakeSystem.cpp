/*
 * Shakes the camera when a ball is hit, by sending an upward impulse from the place of each
 * swinging player who has a camera anchor.
 */
#include "court/presentation/cameras/systems/ECSCameraShakeSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "stage/cameras/CameraImpulse.h"

namespace Gameplay {

ECSCameraShakeSystem::ECSCameraShakeSystem(GameContext& game)
    : struck(Needs(game.GetGroup(GameMatcher::ECSStrokeCollision))),
      players(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSCameraAnchor, GameMatcher::ECSPosition, GameMatcher::ECSStroking))),
      sources(game.GetGroup(GameMatcher::ECSCameraImpulseSource)) {}

void ECSCameraShakeSystem::Execute() {
    constexpr float Amplitude = 0.01f;
    // Uses only the number of strokes, not the struck entities. Two strokes in one run therefore
    // give two impulses for each pair of player and source.
    for (size_t i = 0; i < struck.Count(); ++i) {
        for (const GameEntity* player : players) {
            for (const GameEntity* source : sources) {
                Platform::CameraImpulseSource& impulse = *source->eCSCameraImpulseSource().Source;
                // The gain must be set before the impulse is generated, so that it applies to this
                // one.
                impulse.amplitudeGain = Amplitude;
                impulse.GenerateImpulseAt(player->eCSPosition().Position, Platform::Vector3::Up);
            }
        }
    }
}

}  // namespace Gameplay
