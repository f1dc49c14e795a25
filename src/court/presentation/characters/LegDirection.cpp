#include "court/presentation/characters/LegDirection.h"

#include <cmath>

#include "court/presentation/characters/CharacterDefinition.h"
#include "platform/loop/Engine.h"
#include "platform/scene/SceneObject.h"
#include "stage/animation/Animator.h"

namespace Gameplay {

using Platform::Quaternion;
using Platform::Vector3;

void LegDirection::OnCreated() {
    animator = Object().Get<Platform::Animator>();
    hips = Object().Find(Skeleton::CharacterDefinition::Torso::Hips);
    spine = Object().Find(Skeleton::CharacterDefinition::Torso::Spine0);
}

float LegDirection::WantedTurn(Vector3 velocity) const {
    constexpr float Runs = 0.8f, Furthest = 100.0f;
    if (animator->CurrentState() != Platform::AnimatorId("Run") || velocity.Magnitude() < Runs) return 0.0f;
    return Platform::Mathf::Clamp(SignedAngle(Object().transform.Forward(), velocity, Vector3::Up), -Furthest,
                                  Furthest);
}

void LegDirection::OnLateFrame() {
    constexpr float TurnSeconds = 0.08f, FurthestTwist = 55.0f, TooFast = 12.0f;
    // The fastest turn of the legs, in degrees per second. Without this limit, the legs could suddenly flip from one
    // side to the other when a player runs backwards.
    constexpr float FastestTurn = 900.0f;
    const float seconds = GetEngine().time.deltaTime;
    if (seconds <= 0.0f) return;
    const Vector3 velocity = (Object().transform.Position() - place) / seconds;
    place = Object().transform.Position();
    if (velocity.Magnitude() < TooFast) {
        const float step = (WantedTurn(velocity) - turn) * (1.0f - std::exp(-seconds / TurnSeconds));
        turn += Platform::Mathf::Clamp(step, -FastestTurn * seconds, FastestTurn * seconds);
    }
    if (std::abs(turn) < 1.0f) return;
    // If the hips turn further than the waist can twist (FurthestTwist), turn the upper body by the difference.
    const float above = turn - Platform::Mathf::Clamp(turn, -FurthestTwist, FurthestTwist);
    const Quaternion body = Quaternion::AngleAxis(above, Vector3::Up) * spine->transform.Rotation();
    hips->transform.SetRotation(Quaternion::AngleAxis(turn, Vector3::Up) * hips->transform.Rotation());
    spine->transform.SetRotation(body);
}

}  // namespace Gameplay
