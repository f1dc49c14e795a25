#include "court/presentation/characters/FigurePlacement.h"

#include <cmath>

#include "platform/loop/Engine.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

using Platform::Vector3;

void FigurePlacement::OnLateFrame() {
    constexpr float StrongestStart = 5.0f;  // in m/s; no player gets faster by more within a frame
    constexpr float AnotherPlace = 2.5f, CatchUpSeconds = 0.1f;
    constexpr float BehindHisPlace = 0.3f;
    const float seconds = GetEngine().time.deltaTime;
    if (seconds <= 0.0f) return;
    const Platform::Transform& player = Object().Parent()->transform;
    const Vector3 way = player.Position() - place, unexpected = way - velocity * seconds;
    place = player.Position();
    if (way.Magnitude() > AnotherPlace) {
        velocity = lag = {};
    } else if (unexpected.Magnitude() > StrongestStart * seconds && !wasCorrected) {
        lag -= unexpected;
        wasCorrected = true;
    } else {
        velocity = way / seconds;
        wasCorrected = false;
    }
    lag *= std::exp(-seconds / CatchUpSeconds);
    const Vector3 behind{0.0f, 0.0f, BehindHisPlace * Platform::Mathf::Sign(place.z)};
    Object().transform.localPosition = player.Rotation().Inverse() * (lag + behind);
}

}  // namespace Gameplay
