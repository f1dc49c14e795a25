/*
 * Lets the model trail the player's object through a spring, with lag kept in world axes as the
 * model's offset from the player.
 */
#include "court/presentation/characters/FigurePlacement.h"

#include <cmath>

#include "platform/loop/Engine.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

using Platform::Vector3;

void FigurePlacement::OnLateFrame() {
    constexpr float AnotherPlace = 2.5f, Quickness = 10.0f;
    constexpr float BehindHisPlace = 0.3f;
    const float seconds = GetEngine().time.deltaTime;
    if (seconds <= 0.0f) return;
    const Platform::Transform& player = Object().Parent()->transform;
    const Vector3 way = player.Position() - place;
    place = player.Position();
    if (way.Magnitude() > AnotherPlace) {
        velocity = lag = lagVelocity = {};
    } else {
        // The model keeps its old velocity at first, while a critically damped spring pulls it to the player's
        // position.
        lagVelocity += velocity - way / seconds;
        // Replaced only after the line above has used the old value, since the difference is the
        // sudden change that the spring smooths.
        velocity = way / seconds;
        const Vector3 pull = lagVelocity + lag * Quickness;
        const float left = std::exp(-Quickness * seconds);
        lag = (lag + pull * seconds) * left;
        lagVelocity = pull * left - lag * Quickness;
    }
    // At z = 12 this adds 0.3, at z = -12 it adds -0.3.
    const Vector3 behind{0.0f, 0.0f, BehindHisPlace * Platform::Mathf::Sign(place.z)};
    Object().transform.localPosition = player.Rotation().Inverse() * (lag + behind);
}

}  // namespace Gameplay
