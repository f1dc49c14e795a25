#include "court/presentation/ball/effects/BallEffects.h"

#include <cstdio>

#include "stage/cameras/CameraImpulse.h"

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

void StrokeImpact::OnCreated() {
    flashes = Object().Get<Platform::ParticleSystem>()->onStarted.Add([this] { Show(); });
}

void StrokeImpact::Show() {
    ring->Restart();
    if (auto* knock = Object().Get<Platform::CameraImpulseSource>()) {
        knock->GenerateImpulseAt(Object().transform.Position(), Platform::Vector3::Up);
    }
}

}  // namespace Gameplay
