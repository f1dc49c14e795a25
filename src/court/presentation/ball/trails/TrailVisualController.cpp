#include "court/presentation/ball/trails/TrailVisualController.h"

#include "platform/scene/SceneObject.h"

namespace Gameplay {

void TrailVisualController::ShowTrail() {
    PlayParticles();
    Object().SetActive(true);
    ClearTrailRenderers();
    for (size_t i = 0; i < times.size(); ++i) trailRenderers[i]->time = times[i];
    // Add the trail's first point now, because the previous trail ends here. In the next frame, the ball will have
    // moved on.
    for (const auto& trail : trailRenderers) {
        trail->emitting = true;
        trail->OnLateFrame();
    }
}

void TrailVisualController::ClearTrail() {
    StopParticles();
    ClearTrailRenderers();
    Object().SetActive(false);
}

void TrailVisualController::UpdateFadeTime(float time) {
    if (times.empty()) {
        for (const auto& trail : trailRenderers) times.push_back(trail->time);
    }
    for (const auto& trail : trailRenderers) {
        trail->time = time;
        trail->EndHere();
    }
}

void TrailVisualController::PlayParticles() {
    for (const auto& system : particles) system->Play();
}

void TrailVisualController::StopParticles() {
    for (const auto& system : particles) system->Stop();
}

void TrailVisualController::ClearTrailRenderers() {
    for (const auto& trail : trailRenderers) trail->Clear();
}

}  // namespace Gameplay
