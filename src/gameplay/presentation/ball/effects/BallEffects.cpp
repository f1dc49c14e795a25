/*
 * Writes a speed with two decimals, so 41.237 becomes "41.24 m/s", and switches its own object on
 * where it is wanted.
 */
#include "gameplay/presentation/ball/effects/BallEffects.h"

#include <cstdio>

namespace Gameplay {

void BallSpeedVisualController::SetSpeed(float speed) {
    char text[32];
    std::snprintf(text, sizeof text, "%.2f m/s", static_cast<double>(speed));
    txtSpeed->SetText(text);
}

void BallSpeedVisualController::ShowOnPosition(Platform::Vector3 position) {
    Object().SetActive(true);
    Object().transform.SetPosition(position);
}

}  // namespace Gameplay
